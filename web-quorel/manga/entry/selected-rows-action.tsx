import type { ComponentProps } from "react"

/**
 * Shows actions for the selected rows of a section. Render them in the section's heading, so that the rows don't move
 * when the actions appear. In narrow windows, the actions float over the section instead, near the bottom of the
 * window. For this, the section must have the class `relative`.
 */
export function SelectedRowsAction(props: ComponentProps<"div">) {
    return (
        <div className="pointer-events-none absolute inset-x-0 top-48 -bottom-9.5 z-10 flex flex-col items-center justify-end sm:contents">
            <div
                {...props}
                className="pointer-events-auto empty:hidden max-sm:sticky max-sm:bottom-[calc(1rem+var(--lower-edge))] max-sm:rounded-lg max-sm:bg-background max-sm:shadow-float"
            />
        </div>
    )
}
