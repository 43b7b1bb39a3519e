/*
 * Search field that shows typed text at once but reports it only after a pause. The text is held
 * locally, and an effect passes it to `onChange` when the delay has run out.
 */
import { Search } from "lucide-react"
import { useEffect } from "react"
import { TextInput, type TextInputProps } from "@/ui/fields/text-input"
import { cn } from "@/ui/foundation/class-names"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useResettingState } from "@/ui/foundation/use-resetting-state"

export type DataGridSearchInputProps = Omit<TextInputProps, "value" | "onChange" | "onValueChange" | "leftIcon"> & {
    value: string
    onChange: (text: string) => void
    /** Delay in ms between the last keystroke and the call of `onChange`. */
    debounce?: number
}

export function DataGridSearchInput({
    value,
    onChange,
    debounce = 500,
    fieldClass,
    ...rest
}: DataGridSearchInputProps) {
    const [text, setText] = useResettingState(value, value)
    const report = useLatestCallback(onChange)

    // Also runs on mount, so the initial text is reported once without typing. A new keystroke
    // clears the pending timer, and so does unmounting, which drops unreported text.
    useEffect(() => {
        const timer = setTimeout(() => report(text), debounce)
        return () => clearTimeout(timer)
    }, [text, debounce, report])

    return (
        <TextInput
            type="search"
            size="md"
            {...rest}
            fieldClass={cn("md:min-w-48 md:max-w-[30rem] md:flex-1", fieldClass)}
            leftIcon={<Search />}
            value={text}
            onValueChange={setText}
        />
    )
}
