import type { ReactNode } from "react"
import type { DefaultValues } from "react-hook-form"
import type { z } from "zod"
import { reportFailedMutation } from "@/core/api/failure-toasts"
import { withExistingDirectories } from "@/ui/form/directory-check"
import { EditedForm } from "@/ui/form/edited-form"
import { withSchemaDefaults } from "@/ui/form/form-schema"
import { tellOfHiddenError } from "./hidden-error"
import { SettingsFormContext, useSettingsEdits } from "./settings-edits"
import { UnsavedChangesBar } from "./unsaved-changes-bar"

interface SettingsFormProps<Stored extends object, Schema extends z.ZodObject> {
    /** Its tab's. A second form on a tab is named "tab/form". */
    name: string
    schema: Schema
    /** Fields whose directories must exist. */
    existingDirectories?: (keyof z.input<Schema> & string)[]
    /** As far as the page knows. */
    record: Stored
    /** Gets what the server has now, over which the changes are saved. */
    load: () => Promise<Stored | null>
    /** What the form shows of a record. What is missing there has the schema's default. */
    show: (record: Stored) => object
    save: (values: z.output<Schema>, record: Stored) => Promise<unknown>
    barClass?: string
    children: ReactNode
}

/** Settings that are saved together. What is changed here stays until it is saved or reset, wherever the user goes. */
export function SettingsForm<Stored extends object, Schema extends z.ZodObject>({
    name,
    schema,
    existingDirectories,
    record,
    load,
    show,
    save,
    barClass,
    children,
}: SettingsFormProps<Stored, Schema>) {
    const [edits, setEdits] = useSettingsEdits(name)
    const readValues = (from: Stored) => withSchemaDefaults(schema, pickPresent(schema, show(from)))
    const stored = readValues(record)

    async function saveChanges(_: unknown, changes: object): Promise<void> {
        const current = await load().catch((error) => {
            reportFailedMutation(error)
            throw error
        })
        const latest = current ?? record
        await save(await schema.parseAsync({ ...readValues(latest), ...changes }), latest)
    }

    return (
        <SettingsFormContext value={name}>
            <EditedForm
                schema={schema}
                submitSchema={existingDirectories && withExistingDirectories(schema, existingDirectories, stored)}
                stored={stored}
                edits={edits}
                setEdits={setEdits}
                save={saveChanges}
                onError={tellOfHiddenError}
                stackClass="space-y-8"
            >
                <UnsavedChangesBar className={barClass} />
                {children}
            </EditedForm>
        </SettingsFormContext>
    )
}

function pickPresent<Schema extends z.ZodObject>(schema: Schema, values: object): DefaultValues<z.input<Schema>> {
    const isShown = ([name, value]: [string, unknown]) => name in schema.shape && value !== null && value !== undefined
    return Object.fromEntries(Object.entries(values).filter(isShown)) as DefaultValues<z.input<Schema>>
}
