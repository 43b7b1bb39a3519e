/*
 * Frames a statistic as a bordered section with a heading, an optional description and the content
 * below. A passed `className` is combined with the card's own classes, and other attributes go to
 * the section.
 */
import type { ComponentProps } from "react"
import { cn } from "@/ui/foundation/class-names"

export type StatsCardProps = ComponentProps<"section"> & {
    /**
     * Becomes the heading and is kept out of `rest`, so the section gets no HTML tooltip.
     */
    title: string
    description?: string
}

/**
 * Also used by the highlight cards, so a change here affects both.
 */
export const STAT_LABEL_CLASS = "font-semibold text-muted text-xs uppercase tracking-wide"

export function StatsCard({ title, description, className, children, ...rest }: StatsCardProps) {
    return (
        <section {...rest} className={cn("min-w-0 space-y-5 rounded-xl border bg-paper p-4 md:p-5", className)}>
            <header className="space-y-1">
                <h3 className={STAT_LABEL_CLASS}>{title}</h3>
                {description && <p className="text-muted text-sm">{description}</p>}
            </header>
            {children}
        </section>
    )
}
