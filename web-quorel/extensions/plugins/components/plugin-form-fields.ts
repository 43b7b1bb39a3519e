import type { Received } from "@/core/records/received"
import type { SelectOption } from "@/ui/fields/select-option"
import { asText } from "./plugin-properties"

/** An entry of the form that a plugin describes. */
export type PluginFormField = Received<{
    id: string
    /** Of its value. Only the button that submits needs none. */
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
