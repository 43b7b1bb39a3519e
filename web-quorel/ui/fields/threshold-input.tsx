import { useState } from "react"
import { TextInput, type TextInputProps } from "@/ui/fields/text-input"

type ThresholdInputProps = Omit<TextInputProps, "type" | "step" | "value" | "onValueChange" | "onBlur"> & {
    value: number
    onValueChange: (value: number) => void
}

/**
 * An input for whole numbers. It reports the number while the user types, but replaces the typed text only on blur.
 * Otherwise, "-" would become 0 before the user can type "-5".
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
