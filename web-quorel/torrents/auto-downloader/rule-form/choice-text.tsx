import type { ReactNode } from "react"

/** The title and description of a radio card. */
export function ChoiceText({ title, children }: { title: string; children: ReactNode }) {
    return (
        <span className="space-y-1">
            <span className="block">{title}</span>
            <span className="block font-normal text-muted text-xs">{children}</span>
        </span>
    )
}
