import { useId } from "react"
import type { HomeItemOptions } from "@/core/records/home-item"
import { Button } from "@/ui/feedback/button"
import { NumberInput } from "@/ui/fields/number-input"
import { Select } from "@/ui/fields/select"
import { TextInput } from "@/ui/fields/text-input"
import type { HomeItemOptionField } from "../home/home-item-definitions"

type OptionValue = HomeItemOptions[keyof HomeItemOptions]

interface HomeItemOptionInputProps {
    option: HomeItemOptionField
    value: OptionValue
    onChange: (value: string | number | string[]) => void
}

const WITHOUT_GROUPING: Intl.NumberFormatOptions = { useGrouping: false }

export function HomeItemOptionInput({ option, value, onChange }: HomeItemOptionInputProps) {
    const { label, type, min, max, options = [] } = option
    const text = typeof value === "string" ? value : ""
    switch (type) {
        case "text":
            return (
                <TextInput
                    label={label}
                    placeholder={`Enter ${label.toLowerCase()}`}
                    value={text}
                    onValueChange={onChange}
                />
            )
        case "number":
            return (
                <NumberInput
                    label={label}
                    min={min}
                    max={max}
                    formatOptions={WITHOUT_GROUPING}
                    value={typeof value === "number" ? value : (min ?? 0)}
                    onValueChange={onChange}
                />
            )
        case "select":
            return (
                <Select
                    label={label}
                    placeholder={`Select ${label.toLowerCase()}`}
                    options={options}
                    value={text}
                    onValueChange={onChange}
                />
            )
        case "multi-select":
            return (
                <ChoiceGrid
                    label={label}
                    choices={options}
                    chosen={Array.isArray(value) ? value : []}
                    onChange={onChange}
                />
            )
    }
}

interface ChoiceGridProps {
    label: string
    choices: { label: string; value: string }[]
    chosen: string[]
    onChange: (chosen: string[]) => void
}

function ChoiceGrid({ label, choices, chosen, onChange }: ChoiceGridProps) {
    const labelId = useId()
    return (
        <fieldset aria-labelledby={labelId} className="space-y-1.5">
            <p id={labelId} className="font-semibold text-sm">
                {label}
            </p>
            <div className="-m-0.5 grid max-h-48 grid-cols-2 gap-1.5 overflow-y-auto p-0.5 sm:grid-cols-3">
                {choices.map((choice) => {
                    const isChosen = chosen.includes(choice.value)
                    return (
                        <Button
                            key={choice.value}
                            size="sm"
                            intent={isChosen ? "primary-subtle" : "gray-subtle"}
                            aria-pressed={isChosen}
                            onClick={() =>
                                onChange(
                                    isChosen
                                        ? chosen.filter((value) => value !== choice.value)
                                        : [...chosen, choice.value],
                                )
                            }
                        >
                            {choice.label}
                        </Button>
                    )
                })}
            </div>
        </fieldset>
    )
}
