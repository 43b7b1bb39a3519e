import { cva } from "class-variance-authority"
import { enUS } from "date-fns/locale/en-US"
import { ListFilter } from "lucide-react"
import { type ComponentProps, type KeyboardEvent, type ReactElement, type ReactNode, useId } from "react"
import { fr } from "react-day-picker/locale/fr"
import { toComparable } from "@/core/browser/comparable-text"
import { type DataGridFilteringMeta, getColumnMetaValue } from "@/ui/data-grid/column-meta"
import { DATA_GRID_STYLES } from "@/ui/data-grid/data-grid-styles"
import { DATA_GRID_TEXTS, type DataGridLanguage } from "@/ui/data-grid/data-grid-texts"
import type { DataGridColumn, DataGridRecord } from "@/ui/data-grid/grid-table"
import type { DateRangeFilterValue } from "@/ui/data-grid/row-filters"
import { DateRangePicker } from "@/ui/dates/date-range-picker"
import { CloseButton } from "@/ui/feedback/button"
import { CheckboxGroup } from "@/ui/fields/checkbox-group"
import { RadioGroup } from "@/ui/fields/radio-group"
import { Select } from "@/ui/fields/select"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"
import { DropdownMenu, DropdownMenuGroup, DropdownMenuItem } from "@/ui/overlays/dropdown-menu"

export const DATA_GRID_FILTER_STYLES = defineStyles({
    root: cva("UI-DataGridFilter__root flex max-w-full items-center gap-2"),
})

export type DataGridFilterProps<Item extends DataGridRecord> = ComponentProps<"div"> & {
    column: DataGridColumn<Item>
    onRemove: () => void
    lng?: DataGridLanguage
}

/** Shows the control of an active column filter and a button that removes the filter. */
export function DataGridFilter<Item extends DataGridRecord>({
    column,
    onRemove,
    lng = "en",
    className,
    ...rest
}: DataGridFilterProps<Item>) {
    const filtering = getColumnMetaValue(column, "filteringMeta")
    if (!filtering) return null
    const format = filtering.valueFormatter ?? getColumnMetaValue(column, "valueFormatter")
    const Control = FILTER_CONTROLS[filtering.type]
    return (
        <div {...rest} className={cn(DATA_GRID_FILTER_STYLES.root(), className)}>
            <Control
                filtering={filtering}
                value={column.getFilterValue()}
                onChange={(value) => column.setFilterValue(value)}
                show={(value) => (format ? format(value) : optionLabel(filtering, value))}
                lng={lng}
            />
            <CloseButton
                intent="gray-outline"
                size="md"
                aria-label={`${DATA_GRID_TEXTS["remove-filter"][lng]}: ${filtering.name}`}
                onClick={onRemove}
            />
        </div>
    )
}

function optionLabel({ options = [] }: DataGridFilteringMeta, value: unknown): unknown {
    return options.find((option) => option.value === value)?.label ?? value
}

interface FilterControlProps {
    filtering: DataGridFilteringMeta
    value: unknown
    onChange: (value: unknown) => void
    /** Formats a filter value for display. */
    show: (value: unknown) => unknown
    lng: DataGridLanguage
}

const FILTER_CONTROLS = {
    select: SelectFilter,
    boolean: BooleanFilter,
    checkbox: CheckboxFilter,
    radio: RadioFilter,
    "date-range": DateRangeFilter,
}

const normalizeText = (value: unknown) => toComparable(String(value).trim())

function SelectFilter({ filtering, value, onChange, show }: FilterControlProps) {
    const { options, icon = <ListFilter />, name } = filtering
    if (!options?.length) {
        return <span className="text-danger">{'/!\\ "Select" filtering option passed without options'}</span>
    }
    return (
        <Select
            size="sm"
            aria-label={name}
            fieldClass="w-fit"
            className="h-10 rounded-r-lg"
            addonClass="rounded-l-lg"
            leftIcon={icon}
            leftAddon={name}
            options={options.map((option) => ({ ...option, label: show(option.value) as ReactNode }))}
            // `onValueChange` below stores the selected value in normalized form, so compare normalized values.
            value={options.find((option) => normalizeText(option.value) === normalizeText(value))?.value}
            onValueChange={(chosen) => onChange(normalizeText(chosen))}
        />
    )
}

function BooleanFilter({ filtering, value, onChange, show, lng }: FilterControlProps) {
    return (
        <DropdownMenu trigger={<DataGridActiveFilter options={filtering} value={show(value)} />}>
            {[true, false].map((choice) => {
                const shown = show(choice)
                return (
                    <DropdownMenuItem key={String(choice)} onClick={() => onChange(choice)}>
                        {typeof shown === "boolean" ? DATA_GRID_TEXTS[`${choice}`][lng] : (shown as ReactNode)}
                    </DropdownMenuItem>
                )
            })}
        </DropdownMenu>
    )
}

const OPTION_ROW = {
    itemContainerClass: "w-full flex-row-reverse justify-between gap-4 px-3 py-1.5",
    itemLabelClass: "flex-1 cursor-pointer",
}

function CheckboxFilter({ filtering, value, onChange, show }: FilterControlProps) {
    if (!filtering.options?.length) return null
    const chosen = Array.isArray(value) ? value.map(String) : []
    return (
        <OptionsMenu trigger={<DataGridActiveFilter options={filtering} value={chosen.map(show)} />}>
            <CheckboxGroup {...OPTION_ROW} options={filtering.options} value={chosen} onValueChange={onChange} />
        </OptionsMenu>
    )
}

function RadioFilter({ filtering, value, onChange, show }: FilterControlProps) {
    if (!filtering.options?.length) return null
    return (
        <OptionsMenu trigger={<DataGridActiveFilter options={filtering} value={show(value)} />}>
            <RadioGroup {...OPTION_ROW} options={filtering.options} value={String(value)} onValueChange={onChange} />
        </OptionsMenu>
    )
}

function OptionsMenu({ trigger, children }: { trigger: ReactElement; children: ReactNode }) {
    return (
        <DropdownMenu trigger={trigger} onKeyDown={moveToOption}>
            <DropdownMenuGroup>{children}</DropdownMenuGroup>
        </DropdownMenu>
    )
}

const OPTION_STEPS: Record<string, number> = { ArrowDown: 1, ArrowUp: -1 }

/**
 * Moves the focus between the options of a filter. The menu itself does this only for menu items, not for checkboxes
 * and radio buttons.
 */
function moveToOption(event: KeyboardEvent<HTMLElement>) {
    const step = event.key === "Tab" ? (event.shiftKey ? -1 : 1) : OPTION_STEPS[event.key]
    if (!step || event.defaultPrevented) return
    const options = [...event.currentTarget.querySelectorAll<HTMLElement>("[role=checkbox], [role=radio]")]
    const current = options.indexOf(document.activeElement as HTMLElement)
    const next = current < 0 && step < 0 ? -1 : current + step
    event.preventDefault()
    options.at(next % options.length)?.focus()
}

function DateRangeFilter({ filtering, value, onChange, lng }: FilterControlProps) {
    const { start, end } = (value ?? {}) as DateRangeFilterValue
    const id = useId()
    const nameId = `${id}-name`
    return (
        <div className={cn(DATA_GRID_STYLES.filterDropdownButton(), "truncate")}>
            {filtering.icon}
            <span id={nameId}>{filtering.name}:</span>
            <DateRangePicker
                id={id}
                aria-labelledby={`${nameId} ${id}`}
                intent="unstyled"
                className="text-sm"
                rightIcon={null}
                placeholder={DATA_GRID_TEXTS["date-range-placeholder"][lng]}
                locale={lng === "fr" ? fr : enUS}
                value={start || end ? { from: start, to: end } : undefined}
                onValueChange={(range) => onChange({ start: range?.from, end: range?.to })}
            />
        </div>
    )
}

export type DataGridActiveFilterProps = Omit<ComponentProps<"button">, "value"> & {
    options: DataGridFilteringMeta
    value: unknown
}

/** Button with a filter's name and current value. */
export function DataGridActiveFilter({ options, value, className, ...rest }: DataGridActiveFilterProps) {
    return (
        <button type="button" {...rest} className={cn(DATA_GRID_STYLES.filterDropdownButton(), className)}>
            {options.icon}
            <span>{options.name}:</span>
            <span className="truncate font-bold">{Array.isArray(value) ? listText(value) : String(value)}</span>
        </button>
    )
}

function listText(values: unknown[]): string {
    return (values.length > 2 ? [...values.slice(0, 2), "..."] : values).join(", ")
}
