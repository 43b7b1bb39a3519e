import { Plus, X } from "lucide-react"
import { Fragment, type Ref, useRef, useState } from "react"
import { flushSync } from "react-dom"
import { generateUuidV4 } from "@/core/browser/uuid"
import { Button, IconButton } from "@/ui/feedback/button"
import { NumberInput } from "@/ui/fields/number-input"
import { TextInput } from "@/ui/fields/text-input"
import { type FormBinding, withFormBinding } from "@/ui/form/form-binding"

/** Undefined for an empty number field. */
type Entry = string | number | undefined

interface ValueListFieldProps extends FormBinding<Entry[], Entry[]> {
    type: "text" | "number"
    label?: string
    placeholder?: string
    /** Shown between the entries, such as "OR". */
    separatorText?: string
    suggestions?: string[]
    /** Labels for the suggestion buttons. Defaults to the suggestions themselves. */
    suggestionLabels?: string[]
    /** Ref of the first empty number field, which gets the focus if the form is rejected. */
    ref?: Ref<HTMLInputElement>
}

/** Edits a list of strings or numbers. Entries can be typed or added from suggestions. */
export const ValueListField = withFormBinding(function ValueListField({
    value: entries = [],
    onChange,
    error,
    type,
    label,
    placeholder,
    separatorText,
    suggestions = [],
    suggestionLabels = [],
    ref: emptyInput,
}: ValueListFieldProps) {
    const { keys, removeKey } = useEntryKeys(entries.length)
    const lastInput = useRef<HTMLInputElement>(null)
    const firstEmpty = entries.indexOf(undefined)
    const append = (entry: Entry) => onChange([...entries, entry])

    return (
        <div className="space-y-3">
            {label && <h4 className="font-semibold text-sm">{label}</h4>}
            {suggestions.length > 0 && (
                <div className="flex flex-wrap gap-1.5">
                    {suggestions.map((suggestion, index) => (
                        <Button
                            key={suggestion}
                            intent="gray-subtle"
                            size="xs"
                            rounded
                            onClick={() => append(type === "number" ? Number.parseInt(suggestion, 10) : suggestion)}
                        >
                            {suggestionLabels[index] ?? suggestion}
                        </Button>
                    ))}
                </div>
            )}
            {entries.map((entry, index) => {
                const change = (changed: Entry) => onChange(entries.with(index, changed))
                const ref = index === entries.length - 1 ? lastInput : undefined
                const name = `${label ?? "Entry"} ${index + 1}`
                return (
                    <Fragment key={keys[index]}>
                        {index > 0 && separatorText && (
                            <p className="text-center font-medium text-muted text-xs">{separatorText}</p>
                        )}
                        <div className="flex items-start gap-2">
                            {type === "text" ? (
                                <TextInput
                                    ref={ref}
                                    aria-label={name}
                                    placeholder={placeholder}
                                    value={String(entry ?? "")}
                                    onValueChange={change}
                                />
                            ) : (
                                <NumberInput
                                    ref={index === firstEmpty ? emptyInput : ref}
                                    aria-label={name}
                                    value={Number(entry ?? Number.NaN)}
                                    onValueChange={(number, text) => change(text ? number : undefined)}
                                    error={entry === undefined ? error : undefined}
                                />
                            )}
                            <IconButton
                                icon={<X />}
                                aria-label={`Remove ${name}`}
                                intent="gray-basic"
                                rounded
                                onClick={() => {
                                    removeKey(index)
                                    onChange(entries.toSpliced(index, 1))
                                }}
                            />
                        </div>
                    </Fragment>
                )
            })}
            <IconButton
                icon={<Plus />}
                aria-label="Add an entry"
                intent="gray-subtle"
                size="sm"
                rounded
                onClick={() => {
                    flushSync(() => append(type === "number" ? 1 : ""))
                    lastInput.current?.focus()
                    lastInput.current?.select()
                }}
            />
        </div>
    )
})

/**
 * Returns React keys that stay with their entries when another entry is removed. The values can't be keys, because they
 * may be equal or empty.
 */
function useEntryKeys(count: number) {
    const [keys, setKeys] = useState<string[]>([])
    let current = keys
    if (keys.length !== count) {
        current = Array.from({ length: count }, (_, index) => keys[index] ?? generateUuidV4())
        setKeys(current)
    }
    return { keys: current, removeKey: (index: number) => setKeys(current.toSpliced(index, 1)) }
}
