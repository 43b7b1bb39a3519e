/*
 * Lays out media cards in a titled grid, and wraps the general entry card so that a related title
 * carries a label in its corner.
 */
import type { ReactNode } from "react"
import { MediaCardGrid } from "@/entry/cards/media-card-grid"
import { MediaEntryCard, type MediaEntryCardProps } from "@/entry/cards/media-entry-card"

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

interface RelatedMediaCardProps extends Pick<MediaEntryCardProps, "media" | "type"> {
    /** Describes how the media is related, such as "Sequel" or "Manga". Displayed in the card's corner. */
    label: string
}

/**
 * type is taken out of the props because it also decides two flags: an anime card gets the library
 * badge and the trailer, a manga card neither. The label is laid over the card, so it takes no
 * space from the card's content.
 */
export function RelatedMediaCard({ label, type, ...card }: RelatedMediaCardProps) {
    return (
        <MediaEntryCard
            {...card}
            type={type}
            showLibraryBadge={type === "anime"}
            showTrailer={type === "anime"}
            // Move the release badge below the label.
            containerClassName="**:data-media-entry-card-body-releasing-badge-container:top-8"
            overlay={
                <p className="absolute top-0 right-0 rounded-tr-xl rounded-bl-lg bg-gray-950/90 px-2.5 py-1 font-semibold text-white text-xs">
                    {label}
                </p>
            }
        />
    )
}
