import { useEffect, useState } from "react"
import { describeKeyPress } from "@/core/browser/key-combination"
import { Button, type ButtonProps } from "@/ui/feedback/button"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

const MODIFIERS = ["Control", "Shift", "Meta", "Command", "Alt", "Option"]

/** Keys that can't be recorded: Escape must still close a surrounding dialog, and Tab must still move the focus. */
const WAYS_OUT = ["escape", "tab", "shift+tab"]

export interface KeyRecorderProps extends Omit<ButtonProps, "children"> {
    /** In the notation of `describeKeyPress`, such as "ctrl+k". */
    combination: string
    onRecord: (combination: string) => void
}

/** A button that shows a key combination. After a click, it records the next combination that the user presses. */
export function KeyRecorder({ combination, onRecord, "aria-label": label, ...button }: KeyRecorderProps) {
    const [isWaiting, setIsWaiting] = useState(false)
    const record = useLatestCallback(onRecord)

    // Listen on the window in the capture phase, before dialogs and shortcuts receive the key press.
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
            // Ignore repeated events, because the key that pressed the button may still be held.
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
                // Some browsers don't focus a clicked button.
                event.currentTarget.focus()
                setIsWaiting(true)
            }}
            onBlur={() => setIsWaiting(false)}
        >
            {isWaiting ? "Press keys…" : combination}
        </Button>
    )
}
