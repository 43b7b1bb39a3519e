import { useEffect, useState } from "react"
import { describeKeyPress } from "@/core/browser/key-combination"
import { Button, type ButtonProps } from "@/ui/feedback/button"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

const MODIFIERS = ["Control", "Shift", "Meta", "Command", "Alt", "Option"]

export interface KeyRecorderProps extends Omit<ButtonProps, "children"> {
    /** As `describeKeyPress` writes it. */
    combination: string
    onRecord: (combination: string) => void
}

/** Shows a key combination. The next one that is pressed while the button has the focus takes its place. */
export function KeyRecorder({ combination, onRecord, ...button }: KeyRecorderProps) {
    const [focus, setFocus] = useState<"none" | "passing" | "clicked">("none")
    const record = useLatestCallback(onRecord)

    // On the window, before dialogs and shortcuts see the press.
    useEffect(() => {
        if (focus === "none") return
        function handlePress(event: KeyboardEvent): void {
            // Who came here with the Tab key moves on with it, and Escape closes what the button stands in.
            if (event.key === "Escape" || (event.key === "Tab" && focus === "passing")) return
            event.preventDefault()
            event.stopImmediatePropagation()
            if (!MODIFIERS.includes(event.key)) record(describeKeyPress(event))
        }
        window.addEventListener("keydown", handlePress, true)
        return () => window.removeEventListener("keydown", handlePress, true)
    }, [focus, record])

    return (
        <Button
            {...button}
            data-key-recorder
            onFocus={() => setFocus((before) => (before === "none" ? "passing" : before))}
            onClick={(event) => {
                event.currentTarget.focus()
                setFocus("clicked")
            }}
            onBlur={() => setFocus("none")}
        >
            {combination}
        </Button>
    )
}
