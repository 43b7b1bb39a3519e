import { useState } from "react"
import { TextInput, type TextInputProps } from "@/ui/fields/text-input"

type ThresholdInputProps = Omit<TextInputProps, "type" | "step" | "value" | "onValueChange" | "onBlur"> & {
    value: number
    onValueChange: (value: number) => void
}

/**
 * Reports the whole number at the start of the typed text, but only shows it on blur. Otherwise, "-" would be replaced
 * before it can become "-5".
 */
export function ThresholdInput({ value, onValueChange, ...rest }: ThresholdInputProps) {
    const [typed, setTyped] = useState<string>()
    return (
        <TextInput
            {...rest}
            type="number"
            step="any"
            placeholder="0"
            value={typed ?? value}
            onValueChange={(text) => {
                setTyped(text)
                onValueChange(Number.parseInt(text, 10) || 0)
            }}
            onBlur={() => setTyped(undefined)}
        />
    )
}
