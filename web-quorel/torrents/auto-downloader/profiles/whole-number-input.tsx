import { useState } from "react"
import { NumberInput, type NumberInputProps } from "@/ui/fields/number-input"

const WITHOUT_GROUPS: Intl.NumberFormatOptions = { useGrouping: false }

type WholeNumberInputProps = Omit<NumberInputProps, "value" | "onValueChange" | "formatOptions" | "onBlur"> & {
    value: number
    onValueChange: (value: number) => void
}

/** Reports 0 for an empty field, and rounds fractions. The field shows the reported number when it loses focus. */
export function WholeNumberInput({ value, onValueChange, ...rest }: WholeNumberInputProps) {
    const [typed, setTyped] = useState<number>()
    return (
        <NumberInput
            {...rest}
            formatOptions={WITHOUT_GROUPS}
            value={typed ?? value}
            onValueChange={(number) => {
                setTyped(number)
                onValueChange(Math.round(number) || 0)
            }}
            onBlur={() => setTyped(undefined)}
        />
    )
}
