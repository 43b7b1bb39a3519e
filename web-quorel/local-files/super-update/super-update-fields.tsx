import { useId } from "react"
import { Button } from "@/ui/feedback/button"
import { Checkbox } from "@/ui/fields/checkbox"
import { TextInput } from "@/ui/fields/text-input"
import { InfoHintPopover } from "@/ui/overlays/info-hint-popover"
import type { SuperUpdateForm } from "./super-update-form"
import type { TextFormatting } from "./text-formatting"

const FORMATTINGS: { value: TextFormatting; label: string }[] = [
    { value: "none", label: "None" },
    { value: "lowercase", label: "aa" },
    { value: "uppercase", label: "AA" },
    { value: "titlecase", label: "Aa" },
    { value: "capitalize", label: "Aa Aa" },
]

const ENUMERATION_PATTERNS = [
    ["{}", "Simple counter (0, 1, 2...)"],
    ["{start=5}", "Start from 5 (5, 6, 7...)"],
    ["{increment=2}", "Increment by 2 (0, 2, 4...)"],
    ["{padding=3}", "Pad with zeros (000, 001, 002...)"],
    ["{padding=3;start=10}", "Combined (010, 011, 012...)"],
    ["{padding=2;increment=5}", "Pad + increment (00, 05, 10...)"],
    ["{increment=2;start=1;padding=3}", "All combined (001, 003, 005...)"],
]

interface SuperUpdateFieldsProps {
    form: SuperUpdateForm
    onChange: (changes: Partial<SuperUpdateForm>) => void
}

export function SuperUpdateFields({ form, onChange }: SuperUpdateFieldsProps) {
    const replaceId = useId()
    const formattingId = useId()

    const checkbox = (name: "useRegex" | "caseSensitive" | "matchAllOccurrences" | "enumerateItems", label: string) => (
        <Checkbox
            label={label}
            fieldClass="w-auto"
            value={form[name]}
            onValueChange={(value) => onChange({ [name]: value === true })}
        />
    )
    return (
        <>
            <div className="grid grid-cols-2 gap-4">
                <TextInput
                    label="Search for"
                    placeholder="Enter text to search for..."
                    value={form.searchText}
                    onValueChange={(searchText) => onChange({ searchText })}
                />
                <div className="space-y-1.5">
                    <div className="flex h-5 items-center gap-1">
                        <label htmlFor={replaceId} className="font-semibold text-sm">
                            Replace with
                        </label>
                        <InfoHintPopover content={<EnumerationHint />} className="w-auto" />
                    </div>
                    <TextInput
                        id={replaceId}
                        placeholder="Enter replacement text..."
                        value={form.replaceText}
                        onValueChange={(replaceText) => onChange({ replaceText })}
                    />
                </div>
            </div>
            <div className="flex flex-wrap items-center gap-x-6 gap-y-3">
                {checkbox("useRegex", "Use regex")}
                {checkbox("caseSensitive", "Case sensitive")}
                {checkbox("matchAllOccurrences", "Match all occurrences")}
                {checkbox("enumerateItems", "Enumerate items")}
                <fieldset aria-labelledby={formattingId} className="ml-auto flex items-center gap-1.5">
                    <span id={formattingId} className="mr-1.5 font-semibold text-sm">
                        Text formatting
                    </span>
                    {FORMATTINGS.map(({ value, label }) => (
                        <Button
                            key={value}
                            size="sm"
                            intent={form.textFormatting === value ? "primary-subtle" : "gray-subtle"}
                            aria-pressed={form.textFormatting === value}
                            onClick={() => onChange({ textFormatting: value })}
                        >
                            {label}
                        </Button>
                    ))}
                </fieldset>
            </div>
            <Checkbox
                label="Edit file metadata"
                value={form.editMetadata}
                onValueChange={(value) => onChange({ editMetadata: value === true })}
            />
        </>
    )
}

function EnumerationHint() {
    return (
        <>
            <p className="mb-2 font-semibold">Enumeration patterns:</p>
            <ul className="space-y-1 text-muted-highlight text-xs">
                {ENUMERATION_PATTERNS.map(([pattern, description]) => (
                    <li key={pattern}>
                        <code className="select-text text-foreground">${pattern}</code> - {description}
                    </li>
                ))}
            </ul>
        </>
    )
}
