import { type ReactNode, useEffect, useRef } from "react"
import type { DefaultValues } from "react-hook-form"
import type { z } from "zod"
import { Form, type FormMethods, type FormProps } from "@/ui/form/form"
import { withSchemaDefaults } from "@/ui/form/form-schema"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { tellOfHiddenError } from "../frame/hidden-error"
import { SettingsSaveButton } from "../frame/settings-save-button"
import { UnsavedChangesBar } from "../frame/unsaved-changes-bar"

interface StoredRecord {
    updatedAt?: string | null
}

interface RecordFormProps<Stored extends StoredRecord, Schema extends z.ZodObject> {
    record: Stored
    schema: Schema
    /** The values that the form shows otherwise than the record has them. */
    shown?: Partial<z.input<Schema>>
    /** Gets the whole record, so that what the form has no field for stays as it is. */
    save: (record: Stored & z.output<Schema>) => Promise<unknown>
    /** Opposite the save button. */
    actions?: ReactNode
    barClass?: string
    onChange?: FormProps<Schema>["onChange"]
    children: ReactNode
}

/** Settings that the server keeps as a record of their own, with their own request. */
export function RecordForm<Stored extends StoredRecord, Schema extends z.ZodObject>({
    record,
    schema,
    shown,
    save,
    actions,
    barClass,
    onChange,
    children,
}: RecordFormProps<Stored, Schema>) {
    const form = useRef<FormMethods<Schema>>(null)
    const values = withSchemaDefaults(schema, { ...pickPresent(schema, record), ...shown } as DefaultValues<
        z.input<Schema>
    >)

    // Not a new form: the focus and the open sections stay when the server has something newer.
    const showRecord = useLatestCallback(() => form.current?.reset(values))
    // biome-ignore lint/correctness/useExhaustiveDependencies: a new date means a new record
    useEffect(showRecord, [showRecord, record.updatedAt])

    return (
        <Form
            schema={schema}
            defaultValues={values}
            mRef={form}
            stackClass="space-y-8"
            onChange={onChange}
            onError={tellOfHiddenError}
            onSubmit={async (changed) => {
                await save({ ...record, ...changed })
                form.current?.reset(form.current.getValues())
            }}
        >
            <UnsavedChangesBar className={barClass} />
            {children}
            <div className="flex items-center justify-between gap-4">
                <SettingsSaveButton />
                {actions}
            </div>
        </Form>
    )
}

/** What the server lacks takes the schema's default. */
function pickPresent(schema: z.ZodObject, record: object): object {
    const isShown = ([name, value]: [string, unknown]) => name in schema.shape && value !== null && value !== undefined
    return Object.fromEntries(Object.entries(record).filter(isShown))
}
