import type { ComponentProps } from "react"

/**
 * Actions for the selected rows of a section. Render this component in the section's heading, so that no row moves when
 * the actions appear. In narrow windows, the actions float above the lower edge of the window, or below the section
 * once the section's end is visible. The section must be positioned with `relative`.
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
