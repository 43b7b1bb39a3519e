import isEqual from "fast-deep-equal"
import { type BaseSyntheticEvent, type ReactNode, useLayoutEffect, useRef } from "react"
import type { DefaultValues, FieldValues, UseFormReturn } from "react-hook-form"
import type { z } from "zod"
import { type Edits, type SetEdits, startSending, withEdit } from "@/ui/form/edits"
import { Form, type FormMethods, type FormProps } from "@/ui/form/form"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

interface EditedFormProps<Schema extends z.ZodObject>
    extends Pick<FormProps<Schema>, "schema" | "submitSchema" | "mode" | "stackClass"> {
    /**
     * The values to show for fields without edits. Should include every field, because discarding an edit resets only
     * the fields that are listed here.
     */
    stored: DefaultValues<z.input<Schema>> | undefined
    edits: Edits
    setEdits: SetEdits
    onError?: (errors: object, event?: BaseSyntheticEvent) => void
    children: ReactNode
    /** `values` contains all fields, `edits` only those that the user has changed. */
    save: (values: z.output<Schema>, edits: Partial<z.input<Schema>>) => Promise<unknown>
}

/**
 * A form that shows the stored values with the user's edits applied, and updates when either changes. The caller holds
 * the edits.
 */
export function EditedForm<Schema extends z.ZodObject>({
    stored,
    edits,
    setEdits,
    save,
    ...form
}: EditedFormProps<Schema>) {
    const methods = useRef<FormMethods<Schema>>(null)
    const changes = { ...edits.sent, ...edits.unsaved }
    const shown = { ...stored, ...changes }

    const noteEdit = useLatestCallback((values: FieldValues, { name }: { name?: string }) => {
        const field = name?.split(".")[0]
        if (field) setEdits((current) => withEdit(current, stored, field, values[field]))
    })

    // Use a layout effect, because a later update could overwrite what the user types next.
    useLayoutEffect(() => {
        if (methods.current) showValues(methods.current as unknown as UseFormReturn, shown)
    })

    return (
        <Form
            {...form}
            mRef={methods}
            defaultValues={shown as DefaultValues<z.input<Schema>>}
            onChange={noteEdit}
            onSend={() => startSending(setEdits, changes, stored)}
            onSubmit={(values) => save(values, changes as Partial<z.input<Schema>>)}
        />
    )
}

function showValues({ getValues, setValue, clearErrors }: UseFormReturn, values: FieldValues): void {
    const shown = getValues()
    for (const [name, value] of Object.entries(values)) {
        if (isEqual(shown[name], value)) continue
        setValue(name, value)
        clearErrors(name)
    }
}
