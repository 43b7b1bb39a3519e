import { Trash2 } from "lucide-react"
import type { ReactNode } from "react"
import { IconButton } from "@/ui/feedback/button"
import { TextInput } from "@/ui/fields/text-input"
import { SortableEditorRow } from "./sortable-editor-row"
import type { SortableValue } from "./sortable-value"

interface RowProps extends SortableValue {
    onRemove: (id: string) => void
}

interface SortableValueRowProps extends RowProps {
    /** Accessible name of the text field. While the field is empty, the row's buttons also use it in their labels. */
    itemName: string
    placeholder?: string
    onUpdate: (id: string, value: string) => void
}

export function SortableValueRow({ id, value, itemName, placeholder, onUpdate, onRemove }: SortableValueRowProps) {
    return (
        <RemovableRow name={value || itemName} onRemove={() => onRemove(id)}>
            <TextInput
                // Focus the text field of a row that was added without a value.
                autoFocus={!value}
                aria-label={itemName}
                placeholder={placeholder}
                value={value}
                onValueChange={(typed) => onUpdate(id, typed)}
            />
        </RemovableRow>
    )
}

/** A row whose value was selected instead of typed, so it can't be edited. */
export function SortableLabelRow({ id, value, onRemove }: RowProps) {
    return (
        <RemovableRow name={value} onRemove={() => onRemove(id)}>
            <span className="min-w-0 grow truncate font-medium text-sm">{value}</span>
        </RemovableRow>
    )
}

function RemovableRow({ name, onRemove, children }: { name: string; onRemove: () => void; children: ReactNode }) {
    return (
        <SortableEditorRow name={name}>
            <div className="flex items-center gap-2">
                {children}
                <IconButton intent="alert-subtle" icon={<Trash2 />} aria-label={`Remove ${name}`} onClick={onRemove} />
            </div>
        </SortableEditorRow>
    )
}
