import type { ReactNode } from "react"
import { DataGridFooter } from "@/ui/data-grid/data-grid-footer"
import { DataGridLanguageContext } from "@/ui/data-grid/data-grid-language"
import type { DataGridSearchInputProps } from "@/ui/data-grid/data-grid-search-input"
import { DATA_GRID_STYLES, type DataGridClasses } from "@/ui/data-grid/data-grid-styles"
import { DataGridTable } from "@/ui/data-grid/data-grid-table"
import type { DataGridLanguage } from "@/ui/data-grid/data-grid-texts"
import { DataGridToolbar } from "@/ui/data-grid/data-grid-toolbar"
import type { DataGridRecord } from "@/ui/data-grid/grid-table"
import { type DataGridApi, type UseDataGridProps, useDataGrid } from "@/ui/data-grid/use-data-grid"
import { useDataGridEditing } from "@/ui/data-grid/use-data-grid-editing"
import { useDataGridRowSelection } from "@/ui/data-grid/use-data-grid-row-selection"
import { cn } from "@/ui/foundation/class-names"

interface DataGridLookProps extends DataGridClasses {
    lng?: DataGridLanguage
    className?: string
    globalSearchInputProps?: Partial<Omit<DataGridSearchInputProps, "value" | "onChange">>
    /** Hides the search field. The caller can still search the rows by setting `state.globalFilter`. */
    hideGlobalSearchInput?: boolean
    /** Additional controls at the end of the toolbar. */
    toolbarContent?: ReactNode
}

export type DataGridProps<Item extends DataGridRecord> = DataGridLookProps &
    (({ tableApi?: undefined } & UseDataGridProps<Item>) | { tableApi: DataGridApi<Item> })

/** Shows records in a table with search, sorting, filters, selection, editing and pagination. */
export function DataGrid<Item extends DataGridRecord>(props: DataGridProps<Item>) {
    return props.tableApi ? <DataGridView {...props} /> : <OwnDataGrid {...props} />
}

function OwnDataGrid<Item extends DataGridRecord>(props: DataGridLookProps & UseDataGridProps<Item>) {
    return <DataGridView {...props} tableApi={useDataGrid(props)} />
}

function DataGridView<Item extends DataGridRecord>({
    tableApi: grid,
    lng = "en",
    className,
    globalSearchInputProps,
    hideGlobalSearchInput = false,
    toolbarContent,
    ...classes
}: DataGridLookProps & { tableApi: DataGridApi<Item> }) {
    const editing = useDataGridEditing(grid)
    useDataGridRowSelection(grid)
    return (
        <DataGridLanguageContext value={lng}>
            <div className={cn(DATA_GRID_STYLES.root(), className)}>
                <DataGridToolbar
                    grid={grid}
                    editing={editing}
                    classes={classes}
                    lng={lng}
                    searchInputProps={globalSearchInputProps}
                    hideSearchInput={hideGlobalSearchInput}
                    toolbarContent={toolbarContent}
                />
                <DataGridTable grid={grid} editing={editing} classes={classes} />
                <DataGridFooter grid={grid} classes={classes} />
            </div>
        </DataGridLanguageContext>
    )
}
