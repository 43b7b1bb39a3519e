import type { ComponentProps } from "react"

/** A row of covers under its heading. */
export function DiscoverSection({ title, children, ...rest }: ComponentProps<"section"> & { title: string }) {
    return (
        <section {...rest} className="space-y-stack">
            <h2 className="font-semibold text-2xl">{title}</h2>
            {children}
        </section>
    )
}
