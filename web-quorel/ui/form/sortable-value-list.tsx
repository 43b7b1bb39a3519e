import { Plus } from "lucide-react"
import { Button } from "@/ui/feedback/button"
import { SortableList } from "./sortable-list"
import { createSortableValue, type SortableValue } from "./sortable-value"
import { SortableValueRow } from "./sortable-value-row"

interface SortableValueListProps {
    items: SortableValue[]
    onChange: (items: SortableValue[]) => void
    /** Prefix for the IDs of new rows. */
    kind: string
    itemName: string
    presets?: string[]
    placeholder?: string
    addText: string
}

/** Edits a sortable list of strings. Users can type them or add presets. */
export function SortableValueList({
    items,
    onChange,
    kind,
    itemName,
    presets = [],
    placeholder,
    addText,
}: SortableValueListProps) {
    const append = (value: string) => onChange([...items, createSortableValue(kind, value)])
    return (
        <>
            {presets.length > 0 && (
                <div className="flex flex-wrap gap-1.5">
                    {presets.map((preset) => (
                        <Button
                            key={preset}
                            intent="gray-subtle"
                            size="xs"
                            rounded
                            disabled={items.some(({ value }) => value === preset)}
                            onClick={() => append(preset)}
                        >
                            {preset}
                        </Button>
                    ))}
                </div>
            )}
            {items.length > 0 && (
                <SortableList
                    items={items}
                    getKey={({ id }) => id}
                    onSort={onChange}
                    className="space-y-2"
                    rowClass="data-dragging:opacity-50"
                >
                    {(item) => (
                        <SortableValueRow
                            {...item}
                            itemName={itemName}
                            placeholder={placeholder}
                            onUpdate={(id, value) =>
                                onChange(items.map((other) => (other.id === id ? { id, value } : other)))
                            }
                            onRemove={(id) => onChange(items.filter((other) => other.id !== id))}
                        />
                    )}
                </SortableList>
            )}
            <Button intent="gray-subtle" size="sm" leftIcon={<Plus />} onClick={() => append("")}>
                {addText}
            </Button>
        </>
    )
}
