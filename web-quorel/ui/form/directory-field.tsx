import isEqual from "fast-deep-equal"
import { Plus, Trash2 } from "lucide-react"
import { useState } from "react"
import { IconButton } from "@/ui/feedback/button"
import { DirectorySelector, type DirectorySelectorProps } from "@/ui/form/directory-selector"
import { type BoundInputProps, withFormBinding } from "@/ui/form/form-binding"
import { useStartingValue } from "@/ui/form/starting-value"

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

/** A list of paths that grows and shrinks by rows. The form gets it without the rows that are still empty. */
export const MultiDirectoryField = withFormBinding(function MultiDirectoryField({
    value = [],
    onChange,
    label,
    help,
    ref,
    ...rest
}: DirectoryInputProps<string[]>) {
    const [rows, setRows] = useState(value)
    const paths = isEqual(withoutEmpty(rows), value) ? rows : value
    useStartingValue<string[]>(rest.name, (held = []) => withoutEmpty(held))

    const isBlocked = Boolean(rest.disabled || rest.readonly)

    function change(next: string[]) {
        setRows(next)
        onChange(withoutEmpty(next))
    }

    return (
        <fieldset className="min-w-0 space-y-3">
            {label && <legend className="mb-1.5 font-semibold text-sm">{label}</legend>}
            {help && <p className="text-muted text-sm">{help}</p>}
            {paths.map((path, index) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: a row is its place in the list; paths may be equal
                <div key={index} className="flex items-start gap-2">
                    <DirectorySelector
                        {...rest}
                        ref={index === 0 ? ref : undefined}
                        label="Directory"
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
                onClick={() => change([...paths, ""])}
            />
        </fieldset>
    )
})
