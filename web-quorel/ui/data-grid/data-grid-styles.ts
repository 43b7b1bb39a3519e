/*
 * Holds the base CSS classes of the parts of a grid and derives from them the type of the classes
 * a caller may add. Components call a part's function, such as `DATA_GRID_STYLES.th()`, and join
 * the result with the matching entry of `DataGridClasses`.
 */
import { cva } from "class-variance-authority"
import { defineStyles } from "@/ui/foundation/part-styles"

/**
 * Several variants depend on data attributes that the cells set, for example
 * `data-is-selection-col` on a header cell, so both sides must change together. The name in
 * `group/th` is what lets the sort icon react to hovering over the whole cell. The `UI-DataGrid__`
 * names carry no styling here, but the tests find the page position by one of them.
 */
export const DATA_GRID_STYLES = defineStyles({
    root: cva("UI-DataGrid__root"),
    header: cva("UI-DataGrid__header block w-full space-y-3 pb-3"),
    toolbar: cva("UI-DataGrid__toolbar flex w-full flex-wrap items-center gap-2"),
    tableContainer: cva("UI-DataGrid__tableContainer relative w-full overflow-x-auto"),
    table: cva("UI-DataGrid__table w-full table-fixed text-sm"),
    tableHead: cva("UI-DataGrid__tableHead border-b"),
    th: cva(
        "UI-DataGrid__th group/th h-12 px-3 text-left font-bold text-muted-highlight text-sm data-[is-selection-col=true]:pr-8 data-[is-selection-col=true]:text-center",
    ),
    titleChevronContainer: cva(
        "UI-DataGrid__titleChevronContainer absolute inset-y-0 -right-5 flex items-center text-muted",
    ),
    titleChevron: cva("UI-DataGrid__titleChevron size-4"),
    tableBody: cva("UI-DataGrid__tableBody w-full border-b"),
    td: cva([
        "UI-DataGrid__td h-12 whitespace-nowrap border-b px-3 py-2 tabular-nums outline-none",
        "data-[action-col=false]:truncate data-[is-selection-col=true]:overflow-visible data-[is-selection-col=true]:pr-8 data-[is-selection-col=true]:text-center",
        "data-[row-selected=true]:bg-brand-500/8",
        "data-[editing=true]:ring-1 data-[editing=true]:ring-brand-400/60 data-[editing=true]:ring-inset",
        "md:data-[editable=true]:hover:bg-subtle md:data-[editable=true]:focus:ring-1 md:data-[editable=true]:focus:ring-white/40 md:data-[editable=true]:focus:ring-inset",
    ]),
    tr: cva("UI-DataGrid__tr hover:bg-subtle"),
    footer: cva(
        "UI-DataGrid__footer -mx-0.5 flex flex-col items-center gap-3 overflow-x-auto overflow-y-hidden px-0.5 pt-3 pb-0.5 sm:flex-row sm:justify-between",
    ),
    footerPageDisplayContainer: cva(
        "UI-DataGrid__footerPageDisplayContainer flex flex-none items-center gap-1 text-muted-highlight text-sm tabular-nums",
    ),
    footerPaginationInputContainer: cva(
        "UI-DataGrid__footerPaginationInputContainer flex flex-none items-center gap-2",
    ),
    filterDropdownButton: cva(
        "UI-DataGrid__filterDropdownButton flex h-10 max-w-full cursor-pointer select-none items-center gap-2 rounded-lg border bg-paper-lighter bg-(image:--sheen) px-3 text-sm transition-colors focus-ring hover:border-border-strong data-[state=open]:border-border-strong [&_svg]:size-4 [&_svg]:shrink-0 [&_svg]:text-muted",
    ),
    editingCard: cva("UI-DataGrid__editingCard flex w-fit items-center gap-2 p-2"),
})

/** Additional CSS classes for the parts of a grid. `tableClass`, for example, is for the `table` part. */
export type DataGridClasses = {
    /**
     * Maps part names to optional keys, so `footer` gives `footerClass`, and a part added above
     * gets its key without a change here. `root` is excluded, so there is no `rootClass`.
     */
    [Part in Exclude<keyof typeof DATA_GRID_STYLES, "root"> as `${Part}Class`]?: string
}
