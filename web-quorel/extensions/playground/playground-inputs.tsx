import { Alert } from "@/ui/feedback/alert"
import { NumberInput } from "@/ui/fields/number-input"
import { Select } from "@/ui/fields/select"
import { Switch } from "@/ui/fields/switch"
import { TextInput } from "@/ui/fields/text-input"
import { Textarea } from "@/ui/fields/textarea"
import type { PlaygroundField, PlaygroundMethod, PlaygroundValues } from "./playground-methods"

const ANY = "-"
const RESOLUTIONS = [
    { value: ANY, label: "Any" },
    ...["1080", "720", "540", "480"].map((height) => ({ value: `${height}p`, label: height })),
]

interface PlaygroundInputsProps {
    method: PlaygroundMethod
    mediaId: number
    onMediaIdChange: (mediaId: number) => void
    values: PlaygroundValues
    onValueChange: (name: string, value: unknown) => void
}

export function PlaygroundInputs({ method, mediaId, onMediaIdChange, values, onValueChange }: PlaygroundInputsProps) {
    return (
        <div className="space-y-4">
            <PlainNumber label="Media ID" value={mediaId} onChange={onMediaIdChange} />
            {method.note && <Alert intent="info-basic">{method.note}</Alert>}
            {method.fields.map((field) => (
                <InputField
                    key={field.name}
                    field={field}
                    value={values[field.name]}
                    onChange={(value) => onValueChange(field.name, value)}
                />
            ))}
        </div>
    )
}

interface InputFieldProps {
    field: PlaygroundField
    value: unknown
    onChange: (value: unknown) => void
}

function InputField({ field: { label, control }, value, onChange }: InputFieldProps) {
    switch (control) {
        case "switch":
            return <Switch label={label} value={value === true} onValueChange={onChange} />
        case "number":
            return <PlainNumber label={label} value={Number(value)} onChange={onChange} />
        case "multiline":
            return (
                <Textarea label={label} value={String(value)} onValueChange={onChange} className="font-mono text-xs" />
            )
        case "resolution":
            return (
                <Select
                    label={label}
                    options={RESOLUTIONS}
                    value={String(value) || ANY}
                    onValueChange={(resolution) => onChange(resolution === ANY ? "" : resolution)}
                />
            )
        default:
            return <TextInput label={label} value={String(value)} onValueChange={onChange} />
    }
}

interface PlainNumberProps {
    label: string
    value: number
    onChange: (value: number) => void
}

/** A number field that reports 0 when it's empty. */
function PlainNumber({ label, value, onChange }: PlainNumberProps) {
    return (
        <NumberInput
            label={label}
            min={0}
            formatOptions={{ useGrouping: false }}
            value={value}
            onValueChange={(number) => onChange(number || 0)}
        />
    )
}
