import type { ReactNode } from "react"
import { MediaCardGrid } from "@/entry/cards/media-card-grid"

export interface MediaCardSectionProps {
    title: string
    maxCol?: number
    children: ReactNode
}

export function MediaCardSection({ title, maxCol, children }: MediaCardSectionProps) {
    return (
        <section className="space-y-stack">
            <h2 className="font-semibold text-2xl">{title}</h2>
            <MediaCardGrid maxCol={maxCol}>{children}</MediaCardGrid>
        </section>
    )
}

/** A label in a card's corner that describes how its media is related, such as "Sequel" or "Manga". */
export function CornerLabel({ children }: { children: ReactNode }) {
    return (
        <p className="absolute top-0 right-0 rounded-tr-xl rounded-bl-lg bg-gray-950/90 px-2.5 py-1 font-semibold text-white text-xs">
            {children}
        </p>
    )
}
