/*
 * Draws one field of a plugin's form as the control that fits its type. It holds no state: the
 * value comes in from the form, is converted to what the control accepts, and each change goes out
 * through `onValueChange`.
 */
import { DatePicker } from "@/ui/dates/date-picker"
import { Button } from "@/ui/feedback/button"
import { Checkbox } from "@/ui/fields/checkbox"
import { RadioGroup } from "@/ui/fields/radio-group"
import { Select } from "@/ui/fields/select"
import { Switch } from "@/ui/fields/switch"
import { TextInput } from "@/ui/fields/text-input"
import { buildPluginFormOptions, type PluginFormField } from "./plugin-form-fields"
import { asText } from "./plugin-properties"

interface PluginFormControlProps {
    field: PluginFormField
    value: unknown
    onValueChange: (value: unknown) => void
}

export function PluginFormControl({ field, value, onValueChange }: PluginFormControlProps) {
    const { type, name } = field
    const label = asText(field.label)
    // Handled before the name check, because a submit button has no value to store and may lack a
    // name.
    if (type === "submit") return <Button type="submit">{label}</Button>
    if (!name) return null

    // Unchecked values are made fit for a control here: a number 12 becomes "12", and an object or
    // a missing value becomes an empty text.
    const text = { label, placeholder: asText(field.placeholder), value: asText(value) ?? "", onValueChange }
    // Anything but the boolean true counts as off, even the text "true".
    const choice = { label, value: value === true, onValueChange }
    // A type that matches no case returns undefined, which React renders as nothing.
    switch (type) {
        case "input":
            return <TextInput {...text} />
        case "number":
            return <TextInput {...text} type="number" />
        case "select":
            return <Select {...text} options={buildPluginFormOptions(field.options)} />
        case "radio":
            return (
                <RadioGroup
                    label={label}
                    value={text.value}
                    onValueChange={onValueChange}
                    options={buildPluginFormOptions(field.options)}
                />
            )
        case "checkbox":
            return <Checkbox {...choice} />
        case "switch":
            return <Switch {...choice} />
        case "date":
            return <DatePicker label={label} value={asDate(value)} onValueChange={onValueChange} />
    }
}

/** Accepts a date that the user has selected or a string that the plugin has sent. */
function asDate(value: unknown): Date | undefined {
    if (value instanceof Date) return value
    const text = asText(value) ?? ""
    // A date without a time would be parsed as midnight UTC, which is still the previous day in America.
    const date = new Date(/^\d{4}-\d{2}-\d{2}$/.test(text) ? `${text}T00:00` : text)
    // Text that can't be parsed gives an invalid date, whose time is NaN; the picker then gets
    // undefined, as if no date were set.
    return Number.isNaN(date.getTime()) ? undefined : date
}
