import type { ReactNode } from "react"

/** A radio card's name with what it means. */
export function ChoiceText({ title, children }: { title: string; children: ReactNode }) {
    return (
        <span className="space-y-1">
            <span className="block">{title}</span>
            <span className="block font-normal text-muted text-xs">{children}</span>
        </span>
    )
}
