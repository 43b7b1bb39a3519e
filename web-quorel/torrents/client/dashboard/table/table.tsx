import { cva } from "class-variance-authority"
import type { ComponentProps, Ref } from "react"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"

export const TABLE_STYLES = defineStyles({
    container: cva("UI-Table__container relative w-full overflow-x-auto"),
    table: cva("UI-Table__table w-full table-fixed caption-bottom text-sm"),
    tableHeader: cva("UI-Table__tableHeader sticky top-0 z-1 bg-paper"),
    tableBody: cva("UI-Table__tableBody [&_tr:last-child]:border-b-0"),
    tableFooter: cva("UI-Table__tableFooter border-t bg-subtle font-medium"),
    tableRow: cva(
        "UI-Table__tableRow border-b transition-colors hover:bg-subtle data-[state=selected]:bg-subtle-highlight",
    ),
    // Use a shadow instead of the row's border, because the border would scroll away from the sticky header. Safari only
    // draws the shadows of cells.
    tableHead: cva(
        "UI-Table__tableHead h-10 whitespace-nowrap px-3 text-left align-middle font-medium text-muted text-xs shadow-[inset_0_-1px_0_var(--border)] has-[[role=checkbox]]:pr-0",
    ),
    tableCell: cva("UI-Table__tableCell px-3 py-2.5 align-middle has-[[role=checkbox]]:pr-0"),
    tableCaption: cva("UI-Table__tableCaption mt-4 text-muted text-sm"),
})

export type TableProps = ComponentProps<"table"> & {
    /** Ref and class of the scrollable element around the table. */
    containerRef?: Ref<HTMLDivElement>
    containerClass?: string
}

/**
 * A table with a fixed layout: the header cells set the column widths, so that changing values don't move the columns.
 */
export function Table({ containerRef, containerClass, className, ...rest }: TableProps) {
    return (
        <div ref={containerRef} className={cn(TABLE_STYLES.container(), containerClass)}>
            <table {...rest} className={cn(TABLE_STYLES.table(), className)} />
        </div>
    )
}

export function TableHeader({ className, ...rest }: ComponentProps<"thead">) {
    return <thead {...rest} className={cn(TABLE_STYLES.tableHeader(), className)} />
}

export function TableBody({ className, ...rest }: ComponentProps<"tbody">) {
    return <tbody {...rest} className={cn(TABLE_STYLES.tableBody(), className)} />
}

export function TableFooter({ className, ...rest }: ComponentProps<"tfoot">) {
    return <tfoot {...rest} className={cn(TABLE_STYLES.tableFooter(), className)} />
}

export function TableRow({ className, ...rest }: ComponentProps<"tr">) {
    return <tr {...rest} className={cn(TABLE_STYLES.tableRow(), className)} />
}

export function TableHead({ className, ...rest }: ComponentProps<"th">) {
    return <th {...rest} className={cn(TABLE_STYLES.tableHead(), className)} />
}

export function TableCell({ className, ...rest }: ComponentProps<"td">) {
    return <td {...rest} className={cn(TABLE_STYLES.tableCell(), className)} />
}

export function TableCaption({ className, ...rest }: ComponentProps<"caption">) {
    return <caption {...rest} className={cn(TABLE_STYLES.tableCaption(), className)} />
}
