import type { Received } from "@/core/records/received"
import type { SelectOption } from "@/ui/fields/select-option"
import { asText } from "./plugin-properties"

/** A field or button of a plugin's form. */
export type PluginFormField = Received<{
    id: string
    /** Key of the field's value. Submit buttons need none. Other fields without a name aren't shown. */
    name: string
    type: "input" | "number" | "select" | "checkbox" | "switch" | "radio" | "date" | "submit"
    label: string
    placeholder: string
    value: unknown
    options: { label?: unknown; value?: unknown }[]
}>

export type PluginFormValues = { [name: string]: unknown }

export function buildPluginFormInitialValues(fields: PluginFormField[]): PluginFormValues {
    return Object.fromEntries(
        fields.flatMap(({ name, type, value }) => {
            const isChoice = type === "checkbox" || type === "switch"
            return name ? [[name, value ?? (isChoice ? false : "")]] : []
        }),
    )
}

export function buildPluginFormOptions(options: PluginFormField["options"]): SelectOption[] {
    return (options ?? []).map(({ label, value }) => ({ label: asText(label), value: String(value) }))
}
