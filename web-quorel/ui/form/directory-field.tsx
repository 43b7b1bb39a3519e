/*
 * Connects directory selectors to a form, as a field for one path and as a field for a list of
 * paths. The list keeps its own rows, because a row that was just added is empty and the form's
 * value leaves empty rows out. Positions in the rows and in the form's value can therefore differ,
 * which matters for matching errors to rows. Each edit builds a new list from the displayed rows,
 * stores it and reports it without the empty ones.
 */
import isEqual from "fast-deep-equal"
import { Plus, Trash2 } from "lucide-react"
import { type Ref, useImperativeHandle, useRef, useState } from "react"
import { flushSync } from "react-dom"
import { IconButton } from "@/ui/feedback/button"
import { DirectorySelector, type DirectorySelectorProps } from "@/ui/form/directory-selector"
import { useFormContext } from "@/ui/form/form"
import { type BoundInputProps, errorText, withFormBinding } from "@/ui/form/form-binding"
import { useStartingValue } from "@/ui/form/starting-value"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { keepFocusInList } from "@/ui/overlays/keep-focus-in-list"

/**
 * Without onSelect, because the fields below set it themselves to report through onChange.
 */
type DirectoryInputProps<Value> = BoundInputProps<Omit<DirectorySelectorProps, "onSelect">, Value>

export const DirectoryField = withFormBinding(function DirectoryField({
    value = "",
    onChange,
    ...rest
}: DirectoryInputProps<string>) {
    useStartingValue<string>(rest.name, (path) => path ?? "")
    return <DirectorySelector {...rest} value={value} onSelect={onChange} />
})

const withoutEmpty = (paths: string[]) => paths.filter(Boolean)

/** A list of directories to which users can add rows. Empty rows aren't part of the form's value. */
export const MultiDirectoryField = withFormBinding(function MultiDirectoryField({
    value = [],
    onChange,
    label,
    help,
    error,
    ref,
    ...rest
}: DirectoryInputProps<string[]>) {
    const [rows, setRows] = useState(value)
    // Keep the rows as long as they match the form's value apart from empty ones: ["/a", "", "/b"]
    // matches ["/a", "/b"]. If the value was changed from outside, such as by a reset, it replaces
    // them.
    const paths = isEqual(withoutEmpty(rows), value) ? rows : value
    useStartingValue<string[]>(rest.name, (held = []) => withoutEmpty(held))

    const inputs = useRef<(HTMLInputElement | null)[]>([])
    const { getFieldState } = useFormContext()
    /**
     * Returns the error of each row. The form's list of errors has no entries for empty rows, because the form doesn't
     * receive them.
     */
    function listErrors() {
        const refused: unknown = getFieldState(rest.name).error
        // An error that isn't a list concerns the whole field, so every row shows it.
        if (!Array.isArray(refused)) return paths.map(() => error)
        // Count the filled rows before this one to find its error. In ["/a", "", "/b"], the last
        // row has index 2 but one filled row before it, so its error is refused[1].
        return paths.map((path, index) => path && errorText(refused[withoutEmpty(paths.slice(0, index)).length]))
    }
    const errors = listErrors()
    // Determine the errors again, because the form focuses an invalid field before this component has re-rendered.
    const focus = useLatestCallback(() => inputs.current[Math.max(listErrors().findIndex(Boolean), 0)]?.focus())
    // The form gets an object with just a focus method, as there is no single input to hand over.
    useImperativeHandle(ref as Ref<Pick<HTMLInputElement, "focus">>, () => ({ focus }), [focus])

    const isBlocked = Boolean(rest.disabled || rest.readonly)

    function change(next: string[]) {
        setRows(next)
        // Adding an empty row leaves the reported paths unchanged, so the row exists only in the
        // local state.
        onChange(withoutEmpty(next))
    }

    return (
        <fieldset ref={keepFocusInList} className="min-w-0 space-y-3">
            {label && <legend className="mb-1.5 font-semibold text-sm">{label}</legend>}
            {help && <p className="text-muted text-sm">{help}</p>}
            {paths.map((path, index) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: rows are identified by position, as paths may be equal
                <div key={index} className="flex items-start gap-2">
                    <DirectorySelector
                        {...rest}
                        ref={(input) => {
                            inputs.current[index] = input
                        }}
                        label="Directory"
                        error={errors[index]}
                        value={path}
                        onSelect={(selected) => change(paths.with(index, selected))}
                    />
                    <IconButton
                        icon={<Trash2 />}
                        aria-label="Remove directory"
                        intent="alert-subtle"
                        size="sm"
                        rounded
                        disabled={isBlocked}
                        className="mt-7.5"
                        onClick={() => change(paths.toSpliced(index, 1))}
                    />
                </div>
            ))}
            <IconButton
                icon={<Plus />}
                aria-label="Add directory"
                intent="gray-subtle"
                size="sm"
                rounded
                disabled={isBlocked}
                onClick={() => {
                    // Render the new row synchronously, because its input must be in the list of
                    // refs before it can be focused. Here, paths is still the old list, so its
                    // length is the new row's index.
                    flushSync(() => change([...paths, ""]))
                    inputs.current[paths.length]?.focus()
                }}
            />
        </fieldset>
    )
})
