import isEqual from "fast-deep-equal"
import type { z } from "zod"
import { settingsFormSchema } from "@/core/state/settings-form-schema"
import type { FormMethods } from "@/ui/form/form"

type MainForm = FormMethods<typeof settingsFormSchema>
type Values = Partial<z.input<typeof settingsFormSchema>>

/** What was edited during the save stays unsaved. */
export function markAsSaved({ getValues, reset, setValue }: MainForm, saved: Values): void {
    const shown = getValues()
    // As they would be sent: a field without value is saved with its default.
    const current: Values = settingsFormSchema.safeParse(shown).data ?? shown

    reset(saved)
    for (const name of Object.keys(current) as (keyof Values)[]) {
        if (!isEqual(current[name], saved[name])) setValue(name, current[name])
    }
}
