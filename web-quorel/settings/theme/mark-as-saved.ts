import isEqual from "fast-deep-equal"
import type { FormMethods } from "@/ui/form/form"
import type { UiSettingsFormValues, uiSettingsFormSchema } from "./ui-settings-form-schema"

/** What the server has now is the form's clean state. Whatever else was edited, meanwhile too, stays unsaved. */
export function markAsSaved(
    { control, getValues, reset, setValue }: FormMethods<typeof uiSettingsFormSchema>,
    saved: Partial<UiSettingsFormValues>,
): void {
    const clean = { ...control._defaultValues, ...saved }
    reset(clean, { keepValues: true })
    const values = getValues()
    for (const name of Object.keys(values) as (keyof typeof values)[]) {
        if (!isEqual(values[name], clean[name])) setValue(name, values[name])
    }
}
