import type { ComponentProps } from "react"
import { SectionTitle } from "../sections/section-genre-selector"

/** A row of covers with a heading. */
export function DiscoverSection({ title, children, ...rest }: ComponentProps<"section"> & { title: string }) {
    return (
        <section {...rest} className="space-y-stack">
            <h2 className="font-semibold text-2xl">{title}</h2>
            <SectionTitle value={title}>{children}</SectionTitle>
        </section>
    )
}
