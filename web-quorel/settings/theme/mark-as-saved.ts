import isEqual from "fast-deep-equal"
import type { FormMethods } from "@/ui/form/form"
import { type UiSettingsFormValues, uiSettingsFormSchema } from "./ui-settings-form-schema"

/** What the server has now is the form's clean state. Whatever else was edited, meanwhile too, stays unsaved. */
export function markAsSaved(
    { control, getValues, reset, setValue }: FormMethods<typeof uiSettingsFormSchema>,
    saved: Partial<UiSettingsFormValues>,
): void {
    const clean = { ...control._defaultValues, ...saved }
    const shown = getValues()
    // As they would be sent: a blank beside a colour is no edit.
    const current = uiSettingsFormSchema.safeParse(shown).data ?? shown

    reset(clean)
    for (const name of Object.keys(shown) as (keyof typeof shown)[]) {
        if (!isEqual(current[name], clean[name])) setValue(name, shown[name])
    }
}
