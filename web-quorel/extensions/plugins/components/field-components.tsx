import { Checkbox, type CheckboxSize } from "@/ui/fields/checkbox"
import type { InputSize } from "@/ui/fields/input-parts"
import { RadioGroup } from "@/ui/fields/radio-group"
import { Select } from "@/ui/fields/select"
import type { SelectOption } from "@/ui/fields/select-option"
import { Switch } from "@/ui/fields/switch"
import { TextInput } from "@/ui/fields/text-input"
import { Textarea } from "@/ui/fields/textarea"
import { asStyle, asText, asVariant } from "./plugin-properties"
import type { PluginProperties } from "./plugin-registry"
import { usePluginField } from "./use-plugin-field"
import { usePluginSelection } from "./use-plugin-selection"

export function PluginInput(props: PluginProperties) {
    const { placeholder, style, size, textarea, onSelect } = props
    const [value, setValue] = usePluginField(props)
    const input = {
        ...asFrame(props),
        value: asText(value) ?? "",
        onValueChange: setValue,
        placeholder: asText(placeholder),
        style: asStyle(style),
        onSelect: usePluginSelection(onSelect),
    }
    return textarea ? <Textarea {...input} /> : <TextInput {...input} size={asVariant<InputSize>(size, "md")} />
}

export function PluginSwitch(props: PluginProperties) {
    const { style, size, side } = props
    const [value, setValue] = usePluginField(props)
    return (
        <Switch
            {...asFrame(props)}
            value={Boolean(value)}
            onValueChange={setValue}
            size={asVariant<InputSize>(size, "sm")}
            side={asVariant<"left" | "right">(side, "right")}
            style={asStyle(style)}
        />
    )
}

export function PluginCheckbox(props: PluginProperties) {
    const { style, size } = props
    const [value, setValue] = usePluginField(props)
    return (
        <Checkbox
            {...asFrame(props)}
            value={Boolean(value)}
            onValueChange={(checked) => checked !== "indeterminate" && setValue(checked)}
            size={asVariant<CheckboxSize>(size, "md")}
            style={asStyle(style)}
        />
    )
}

export function PluginRadioGroup(props: PluginProperties) {
    const { options, size } = props
    const [value, setValue] = usePluginField(props)
    return (
        <RadioGroup
            {...asFrame(props)}
            options={asOptions(options)}
            value={value as string}
            onValueChange={setValue}
            size={asVariant<InputSize>(size, "md")}
        />
    )
}

export function PluginSelect(props: PluginProperties) {
    const { options, style, size } = props
    const [value, setValue] = usePluginField(props)
    return (
        <Select
            {...asFrame(props)}
            options={asOptions(options)}
            value={value as string}
            onValueChange={setValue}
            size={asVariant<InputSize>(size, "md")}
            style={asStyle(style)}
        />
    )
}

function asFrame({ id, label, disabled, className }: PluginProperties) {
    return {
        id: asText(id),
        label: asText(label),
        disabled: Boolean(disabled),
        fieldClass: asText(className),
    }
}

function asOptions(value: unknown): SelectOption[] {
    return Array.isArray(value) ? value : []
}
