/*
 * Adapts the input components to forms and collects them in `Field`. Inputs that only need their
 * value and `onValueChange` connected go through `withValueBinding`; the others get a small
 * wrapper here, which `withFormBinding` connects. The binding hands each wrapper the form's value,
 * error and handlers, and the wrapper turns what its input reports into the argument that
 * `onChange` passes on to the form. An empty field arrives as `undefined`, so each wrapper has to
 * suit its input to that.
 */
import type { ChangeEvent } from "react"
import { DatePicker } from "@/ui/dates/date-picker"
import { DateRangePicker } from "@/ui/dates/date-range-picker"
import { Checkbox } from "@/ui/fields/checkbox"
import { CheckboxGroup } from "@/ui/fields/checkbox-group"
import { Combobox } from "@/ui/fields/combobox"
import { NumberInput, type NumberInputProps } from "@/ui/fields/number-input"
import { RadioGroup } from "@/ui/fields/radio-group"
import { Select } from "@/ui/fields/select"
import { Switch } from "@/ui/fields/switch"
import { TextInput, type TextInputProps } from "@/ui/fields/text-input"
import { Textarea, type TextareaProps } from "@/ui/fields/textarea"
import { Autocomplete, type AutocompleteProps } from "@/ui/form/autocomplete"
import { ColorField } from "@/ui/form/color-field"
import { DirectoryField, MultiDirectoryField } from "@/ui/form/directory-field"
import { type BoundInputProps, withFormBinding, withValueBinding } from "@/ui/form/form-binding"
import { MediaExclusionSelector, type MediaExclusionSelectorProps } from "@/ui/form/media-exclusion-selector"
import { NativeSelect, type NativeSelectProps } from "@/ui/form/native-select"
import { RadioCards } from "@/ui/form/radio-cards"
import { type ChosenFile, SimpleDropzone, type SimpleDropzoneProps } from "@/ui/form/simple-dropzone"
import { useReportedDefault, useStartingValue } from "@/ui/form/starting-value"
import { SubmitButton } from "@/ui/form/submit-button"
import type { AutocompleteOption } from "@/ui/form/typed-option"

/**
 * The binding passes `undefined` for an empty field. React would treat such an input as
 * uncontrolled and leave its old text in place, so the value falls back to an empty string.
 */
const TextField = withFormBinding(function TextField({
    value = "",
    ...rest
}: BoundInputProps<TextInputProps, string, ChangeEvent<HTMLInputElement>>) {
    return <TextInput {...rest} value={value} />
})

const TextareaField = withFormBinding(function TextareaField({
    value = "",
    ...rest
}: BoundInputProps<TextareaProps, string, ChangeEvent<HTMLTextAreaElement>>) {
    return <Textarea {...rest} value={value} />
})

/**
 * For the options "a" and "b" without a placeholder, the callback below turns an empty value into
 * "a". With a placeholder it returns the value as it is, so the field can stay empty.
 */
const NativeSelectField = withFormBinding(function NativeSelectField(
    props: BoundInputProps<NativeSelectProps, string | number, ChangeEvent<HTMLSelectElement>>,
) {
    const { name, placeholder, options } = props
    // Without a placeholder, the browser selects the first option, so the form must start with that option's value.
    useStartingValue<string | number>(name, (held) => held || (placeholder ? held : options?.[0]?.value))
    return <NativeSelect {...props} />
})

const NumberField = withFormBinding(function NumberField({
    onChange,
    ...rest
}: BoundInputProps<NumberInputProps, number, number | undefined>) {
    // An emptied input is reported as `undefined`, whatever number comes with the empty text, so
    // that the form can tell "no number" from a number such as 0.
    return <NumberInput {...rest} onValueChange={(number, text) => onChange(text === "" ? undefined : number)} />
})

const AutocompleteField = withFormBinding(function AutocompleteField({
    onChange,
    ...rest
}: BoundInputProps<AutocompleteProps, AutocompleteOption, AutocompleteOption | undefined>) {
    // Changes go through the function that `useReportedDefault` returns instead of straight to
    // `onChange`.
    const report = useReportedDefault(rest.name, onChange)
    return <Autocomplete {...rest} onValueChange={report} />
})

/** The dropzone manages its list of files itself: it reports changes to the form, but ignores the form's value. */
const DropzoneField = withFormBinding(function DropzoneField({
    value: _value,
    onChange,
    ...rest
}: BoundInputProps<SimpleDropzoneProps, ChosenFile[]>) {
    const report = useReportedDefault(rest.name, onChange)
    return <SimpleDropzone {...rest} onValueChange={report} />
})

/**
 * Needs no conversion: the selector takes the bound props as they are, with a list of numbers both
 * as its value and as the argument of `onChange`.
 */
const MediaExclusionField = withFormBinding(function MediaExclusionField(
    props: BoundInputProps<MediaExclusionSelectorProps, number[]>,
) {
    return <MediaExclusionSelector {...props} />
})

/** The fields and the submit button of a `Form`. A field's `name` is the name of its value in the form. */
export const Field = {
    Text: TextField,
    Textarea: TextareaField,
    Select: withValueBinding(Select),
    NativeSelect: NativeSelectField,
    Switch: withValueBinding(Switch),
    Checkbox: withValueBinding(Checkbox),
    CheckboxGroup: withValueBinding(CheckboxGroup, []),
    RadioGroup: withValueBinding(RadioGroup),
    Number: NumberField,
    DatePicker: withValueBinding(DatePicker),
    DateRangePicker: withValueBinding(DateRangePicker),
    Combobox: withValueBinding(Combobox, []),
    Autocomplete: AutocompleteField,
    SimpleDropzone: DropzoneField,
    DirectorySelector: DirectoryField,
    MultiDirectorySelector: MultiDirectoryField,
    ColorPicker: ColorField,
    RadioCards: withValueBinding(RadioCards),
    MediaExclusionSelector: MediaExclusionField,
    Submit: SubmitButton,
    displayName: "Field",
}
