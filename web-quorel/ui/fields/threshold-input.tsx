import { useState } from "react"
import { TextInput, type TextInputProps } from "@/ui/fields/text-input"

type ThresholdInputProps = Omit<TextInputProps, "type" | "step" | "value" | "onValueChange" | "onBlur"> & {
    value: number
    onValueChange: (value: number) => void
}

/** Reads the whole number that the text begins with, and shows it once the field is left: "-" may become "-5". */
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
