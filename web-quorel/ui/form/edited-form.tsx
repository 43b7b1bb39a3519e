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
     * The values to show for fields without edits. A field that is missing here isn't reset when its edit is discarded.
     */
    stored: DefaultValues<z.input<Schema>> | undefined
    edits: Edits
    setEdits: SetEdits
    onError?: (errors: object, event?: BaseSyntheticEvent) => void
    children: ReactNode
    /** Called with all values, and with those that the user has changed. */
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

    // Update the fields before the next key press, which would be lost otherwise.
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
