import { z } from "zod"
import { THEME_SETTINGS_DEFAULTS, type ThemeSettings } from "@/core/records/theme-settings"
import { SPOILER_SETTINGS } from "@/core/state/settings-form"

export type UiSettingsFormValues = Omit<ThemeSettings, (typeof SPOILER_SETTINGS)[number]>

type FieldSchemas = {
    [Name in keyof UiSettingsFormValues]: z.ZodType<UiSettingsFormValues[Name], UiSettingsFormValues[Name]>
}

const FIELD_NAMES = (Object.keys(THEME_SETTINGS_DEFAULTS) as (keyof ThemeSettings)[]).filter(
    (name): name is keyof UiSettingsFormValues => !SPOILER_SETTINGS.some((spoiler) => spoiler === name),
)

/** The theme settings, except those that are edited together with the server's settings. */
export const uiSettingsFormSchema = z.object({
    ...(Object.fromEntries(
        FIELD_NAMES.map((name) => [name, valueSchema(THEME_SETTINGS_DEFAULTS[name])]),
    ) as FieldSchemas),
    backgroundColor: z.string().trim().default(THEME_SETTINGS_DEFAULTS.backgroundColor),
    accentColor: z.string().trim().default(THEME_SETTINGS_DEFAULTS.accentColor),
})

function valueSchema(initial: ThemeSettings[keyof ThemeSettings]): z.ZodType {
    if (typeof initial === "string") return z.string().default(initial)
    if (typeof initial === "boolean") return z.boolean().default(initial)
    if (typeof initial === "number") return z.number("Enter a number").default(initial)
    return z.array(z.string()).default(initial)
}
