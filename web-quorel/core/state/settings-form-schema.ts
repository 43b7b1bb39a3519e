/*
 * Builds the Zod schemas that validate the settings form and the first-run form. The fields come
 * from the same tables that define the form, so a new row gets its schema without a change here.
 * The type of a field is taken from its list type or from the type of its required or default
 * value.
 */
import { z } from "zod"
import type { ServerSetting } from "../records/server-settings"
import { THEME_SETTINGS_DEFAULTS } from "../records/theme-settings"
import { SETTINGS_ROWS, type SettingsFormValues, SPOILER_SETTINGS } from "./settings-form"

// Import this file only from screens that load lazily, because the schema library is too large for the initial page
// load.

type FieldSchemas = { [Name in keyof SettingsFormValues]: z.ZodType<SettingsFormValues[Name]> }

export const settingsFormSchema = z.object(
    Object.fromEntries([
        ...SETTINGS_ROWS.map(({ formName, setting }) => [formName, settingSchema(setting)]),
        ...SPOILER_SETTINGS.map((name) => [name, z.boolean().default(THEME_SETTINGS_DEFAULTS[name])]),
    ]) as FieldSchemas,
)

export const gettingStartedFormSchema = settingsFormSchema.extend({
    enableTranscode: z.boolean().default(false),
    enableTorrentStreaming: z.boolean().default(false),
    debridProvider: z.string().default("none"),
    debridApiKey: z.string().default(""),
})

function settingSchema({ required, listOf, default: initial }: ServerSetting): z.ZodType {
    // The value of `required` only determines the type here. No default is added, so a form
    // without this field is invalid.
    if (required !== undefined) return valueSchema(typeof required)
    if (listOf) return z.array(valueSchema(listOf)).default([])
    return valueSchema(typeof initial).default(initial)
}

function valueSchema(type: string): z.ZodType {
    if (type === "string") return z.string()
    // Any type other than string and number is treated as boolean.
    return type === "number" ? z.number("Enter a number") : z.boolean()
}
