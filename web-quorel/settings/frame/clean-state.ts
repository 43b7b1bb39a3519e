import isEqual from "fast-deep-equal"
import type { z } from "zod"
import { settingsFormSchema } from "@/core/state/settings-form-schema"
import type { FormMethods } from "@/ui/form/form"

type MainForm = FormMethods<typeof settingsFormSchema>
type Values = Partial<z.input<typeof settingsFormSchema>>

/** Settings that were saved elsewhere show up, too. What was edited here stays, as unsaved. */
export function showStoredValues(form: MainForm, stored: Values): void {
    const clean: Values = form.control._defaultValues
    const edited = Object.entries(form.getValues()).filter(
        ([name, value]) => !isEqual(value, clean[name as keyof Values]),
    )
    replaceCleanState(form, stored, Object.fromEntries(edited))
}

/** What was edited during the save stays unsaved. */
export function markAsSaved(form: MainForm, saved: Values): void {
    const shown = form.getValues()
    // As they would be sent: a field without value is saved with its default.
    replaceCleanState(form, saved, settingsFormSchema.safeParse(shown).data ?? shown)
}

function replaceCleanState({ reset, setValue }: MainForm, clean: Values, shown: Values): void {
    reset(clean)
    for (const name of Object.keys(shown) as (keyof Values)[]) {
        if (!isEqual(shown[name], clean[name])) setValue(name, shown[name])
    }
}
