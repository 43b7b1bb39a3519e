import type { ComponentProps } from "react"

/**
 * What one does with the ticked rows of a section. It stands in the section's heading and moves no row away. On phones,
 * where that has no room, it floats above the window's lower edge while there are rows in sight, and comes to rest below
 * the section, whose position has to be relative.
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
