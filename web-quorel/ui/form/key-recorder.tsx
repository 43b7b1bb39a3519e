import { useEffect, useState } from "react"
import { describeKeyPress } from "@/core/browser/key-combination"
import { Button, type ButtonProps } from "@/ui/feedback/button"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

const MODIFIERS = ["Control", "Shift", "Meta", "Command", "Alt", "Option"]

/** They go on closing what the button stands in, and leading past it: a shortcut on Tab would lock out the keyboard. */
const WAYS_OUT = ["escape", "tab", "shift+tab"]

export interface KeyRecorderProps extends Omit<ButtonProps, "children"> {
    /** As `describeKeyPress` writes it. */
    combination: string
    onRecord: (combination: string) => void
}

/** Shows a key combination. Once it is pressed, the next combination takes its place. */
export function KeyRecorder({ combination, onRecord, "aria-label": label, ...button }: KeyRecorderProps) {
    const [isWaiting, setIsWaiting] = useState(false)
    const record = useLatestCallback(onRecord)

    // On the window, before dialogs and shortcuts see the press.
    useEffect(() => {
        if (!isWaiting) return
        function handlePress(event: KeyboardEvent): void {
            const pressed = describeKeyPress(event)
            if (WAYS_OUT.includes(pressed)) {
                setIsWaiting(false)
                return
            }
            event.preventDefault()
            event.stopImmediatePropagation()
            // The key that pressed the button may still be held.
            if (event.repeat || MODIFIERS.includes(event.key)) return
            setIsWaiting(false)
            record(pressed)
        }
        window.addEventListener("keydown", handlePress, true)
        return () => window.removeEventListener("keydown", handlePress, true)
    }, [isWaiting, record])

    return (
        <Button
            {...button}
            data-key-recorder
            aria-label={isWaiting ? undefined : label}
            onClick={(event) => {
                // Not every browser does so.
                event.currentTarget.focus()
                setIsWaiting(true)
            }}
            onBlur={() => setIsWaiting(false)}
        >
            {isWaiting ? "Press keys…" : combination}
        </Button>
    )
}
