import type { ReactNode } from "react"
import type { DefaultValues } from "react-hook-form"
import type { z } from "zod"
import { toast } from "@/core/browser/toast"
import { withExistingDirectories } from "@/ui/form/directory-check"
import { EditedForm } from "@/ui/form/edited-form"
import { withSchemaDefaults } from "@/ui/form/form-schema"
import { reportHiddenError } from "./hidden-error"
import { SettingsFormContext, useSettingsEdits } from "./settings-edits"
import { UnsavedChangesBar } from "./unsaved-changes-bar"

interface SettingsFormProps<Schema extends z.ZodObject> {
    /** Name of the form's tab. A second form on the same tab is named "tab/form". */
    name: string
    schema: Schema
    /** Fields whose directories must exist, unless the server has already stored them. */
    existingDirectories?: (keyof z.input<Schema> & string)[]
    /** The last known values on the server. Missing values are replaced by the schema's defaults. */
    stored: object
    /** Called with the changed values, and with all values in the form. */
    save: (change: Partial<z.output<Schema>>, values: z.output<Schema>) => Promise<unknown>
    savedText?: string
    barClass?: string
    children: ReactNode
}

/**
 * A form for settings that are saved together. Changes stay in memory until the user saves or resets them, even if
 * another page is opened.
 */
export function SettingsForm<Schema extends z.ZodObject>({
    name,
    schema,
    existingDirectories,
    stored,
    save,
    savedText = "Settings saved",
    barClass,
    children,
}: SettingsFormProps<Schema>) {
    const [edits, setEdits] = useSettingsEdits(name)
    const shown = withSchemaDefaults(schema, pickPresent(schema, stored))

    async function saveChange(values: z.output<Schema>, edits: object): Promise<void> {
        const change = Object.fromEntries(Object.entries(values).filter(([name]) => name in edits))
        await save(change as Partial<z.output<Schema>>, values)
        toast.success(savedText)
    }

    return (
        <SettingsFormContext value={name}>
            <EditedForm
                schema={schema}
                submitSchema={existingDirectories && withExistingDirectories(schema, existingDirectories, shown)}
                stored={shown}
                edits={edits}
                setEdits={setEdits}
                save={saveChange}
                onError={reportHiddenError}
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
