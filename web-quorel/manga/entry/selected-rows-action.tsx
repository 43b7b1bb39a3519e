import type { ComponentProps } from "react"

/**
 * Contains actions for the selected rows of a section. It's in the section's heading, so that no row moves when it
 * appears. In narrow windows, where the heading has no room for it, it floats above the bottom of the viewport while
 * rows are visible, and otherwise rests below the section. The section must be positioned with `relative`.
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
