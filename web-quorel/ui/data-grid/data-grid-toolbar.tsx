/*
 * Renders the area above the table: a row with search, filter menu and selection count, then a row
 * with the active filters, then a card to save or cancel an edit. The last two appear only when
 * there is something to show. Values come from `grid`, `editing` and `useDataGridFilters`, and
 * user actions go back through their handlers. A filter starts in the menu with a default value,
 * moves to the second row for adjustment, and ends when it is removed there or by the button that
 * clears them all.
 */
import { ListFilter, Undo2 } from "lucide-react"
import type { ReactNode } from "react"
import { getColumnMetaValue } from "@/ui/data-grid/column-meta"
import { DataGridFilter } from "@/ui/data-grid/data-grid-filter"
import { useGridTexts } from "@/ui/data-grid/data-grid-language"
import { DataGridSearchInput, type DataGridSearchInputProps } from "@/ui/data-grid/data-grid-search-input"
import { DATA_GRID_STYLES, type DataGridClasses } from "@/ui/data-grid/data-grid-styles"
import type { DataGridLanguage } from "@/ui/data-grid/data-grid-texts"
import type { DataGridRecord } from "@/ui/data-grid/grid-table"
import type { DataGridApi } from "@/ui/data-grid/use-data-grid"
import type { DataGridEditing } from "@/ui/data-grid/use-data-grid-editing"
import { useDataGridFilters } from "@/ui/data-grid/use-data-grid-filters"
import { Button, IconButton } from "@/ui/feedback/button"
import { cn } from "@/ui/foundation/class-names"
import { Card } from "@/ui/layout/card"
import { DropdownMenu, DropdownMenuItem } from "@/ui/overlays/dropdown-menu"
import { Tooltip } from "@/ui/overlays/tooltip"

interface DataGridHeaderProps<Item extends DataGridRecord> {
    grid: DataGridApi<Item>
    /**
     * Decides whether the card is shown. While a change is being validated or saved, the save
     * button shows its loading state and cancel is disabled, so an edit can't be abandoned halfway
     * through.
     */
    editing: DataGridEditing<Item>
    classes: DataGridClasses
    lng: DataGridLanguage
    /**
     * Spread before `value` and `onChange`, so those two always come from the grid even if they
     * are given here. The accessible name comes earlier and can be replaced.
     */
    searchInputProps?: Partial<DataGridSearchInputProps>
    /**
     * Hides the field only. It is also absent when the grid has `enableGlobalFilter` turned off,
     * whatever this says.
     */
    hideSearchInput: boolean
    toolbarContent: ReactNode
}

/** Shows the search field, the filters, the number of selected rows, and buttons to save or cancel an edit. */
export function DataGridToolbar<Item extends DataGridRecord>({
    grid,
    editing,
    classes,
    lng,
    searchInputProps,
    hideSearchInput,
    toolbarContent,
}: DataGridHeaderProps<Item>) {
    const text = useGridTexts()
    // The filter menu offers the unselected columns and disappears when none are left. The button
    // to remove all filters appears as soon as fewer columns are unselected than filterable: with
    // 3 filterable and 2 unselected, one filter is active.
    const { filterableColumns, filteredColumns, unselectedFilterableColumns, getFilterDefaultValue } =
        useDataGridFilters(grid)
    // Counts ids over all pages, not just the visible one. A count of 0 leaves the status element
    // empty, 1 uses the singular text, and 11 gives "11 rows selected".
    const selectedCount = grid.table.getSelectedRowIds().length
    // Shared by the row of controls and the row of active filters, so `toolbarClass` from the
    // caller affects both.
    const toolbarClass = cn(DATA_GRID_STYLES.toolbar(), classes.toolbarClass)
    return (
        <div className={cn(DATA_GRID_STYLES.header(), classes.headerClass)}>
            <div className={toolbarClass}>
                {grid.enableGlobalFilter && !hideSearchInput && (
                    <DataGridSearchInput
                        aria-label={text("search")}
                        {...searchInputProps}
                        value={grid.globalFilter}
                        onChange={grid.handleGlobalFilterChange}
                    />
                )}
                {unselectedFilterableColumns.length > 0 && (
                    <DropdownMenu
                        trigger={
                            <button
                                type="button"
                                className={cn(
                                    DATA_GRID_STYLES.filterDropdownButton(),
                                    classes.filterDropdownButtonClass,
                                )}
                            >
                                <ListFilter aria-hidden="true" />
                                {text("filters")} ({unselectedFilterableColumns.length})
                            </button>
                        }
                    >
                        {unselectedFilterableColumns.map((column) => {
                            // Supplies the icon and name of the menu item. The column's header
                            // isn't used as a fallback, so a column without this metadata would
                            // get an item without content.
                            const filtering = getColumnMetaValue(column, "filteringMeta")
                            return (
                                <DropdownMenuItem
                                    key={column.id}
                                    onClick={() => {
                                        // The filter needs a starting value before the user has
                                        // chosen one, and its id must be the column's id, because
                                        // removal later matches on it.
                                        const added = { id: column.id, value: getFilterDefaultValue(column) }
                                        // Passes a function of the previous filters instead of a
                                        // list captured by this render, and appends, so existing
                                        // filters keep their order and values. Removing a single
                                        // filter works the same way, while removing all passes an
                                        // empty list.
                                        grid.handleColumnFiltersChange((filters) => [...filters, added])
                                    }}
                                >
                                    {filtering?.icon}
                                    {filtering?.name}
                                </DropdownMenuItem>
                            )
                        })}
                    </DropdownMenu>
                )}
                {unselectedFilterableColumns.length < filterableColumns.length && (
                    <Tooltip
                        trigger={
                            <IconButton
                                intent="gray-outline"
                                size="md"
                                icon={<Undo2 />}
                                aria-label={text("remove-filters")}
                                onClick={() => grid.handleColumnFiltersChange([])}
                            />
                        }
                    >
                        {text("remove-filters")}
                    </Tooltip>
                )}
                {grid.enableRowSelection && (
                    // Rendered even without a selection, because screen readers only announce changes in an existing
                    // element. Visually hidden in narrow windows, where it would push the rows down.
                    <div
                        role="status"
                        className="text-muted-highlight text-sm tabular-nums empty:sr-only max-sm:sr-only"
                    >
                        {selectedCount > 0 &&
                            `${selectedCount} ${text(selectedCount === 1 ? "row-selected" : "rows-selected")}`}
                    </div>
                )}
                {toolbarContent}
            </div>
            {grid.columnFilters.length > 0 && (
                <div className={toolbarClass}>
                    {filteredColumns.map((column) => (
                        <DataGridFilter
                            key={column.id}
                            column={column}
                            lng={lng}
                            onRemove={() =>
                                grid.handleColumnFiltersChange((filters) =>
                                    filters.filter((filter) => filter.id !== column.id),
                                )
                            }
                        />
                    ))}
                </div>
            )}
            {editing.getIsCurrentlyEditing() && (
                <Card className={cn(DATA_GRID_STYLES.editingCard(), classes.editingCardClass)}>
                    <Button
                        size="sm"
                        loading={grid.isDataMutating || editing.isValidating}
                        onClick={editing.handleOnSave}
                    >
                        {text("save")}
                    </Button>
                    <Button
                        size="sm"
                        intent="gray-outline"
                        disabled={grid.isDataMutating || editing.isValidating}
                        onClick={editing.handleStopEditing}
                    >
                        {text("cancel")}
                    </Button>
                </Card>
            )}
        </div>
    )
}
