import { useEffect, useState } from "react"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import type { PlayerKeyAction } from "../../logic/player-keys"

/**
 * After a call to `handleKeyRecord`, assigns the next key press to the action and prevents its usual effect. Stops
 * waiting when the component unmounts.
 */
export function useKeyCapture(onCapture: (action: PlayerKeyAction, code: string) => void) {
    const [recordingKey, setRecordingKey] = useState<PlayerKeyAction | null>(null)
    const capture = useLatestCallback(onCapture)

    useEffect(() => {
        if (!recordingKey) return
        const take = (event: KeyboardEvent) => {
            event.preventDefault()
            event.stopImmediatePropagation()
            capture(recordingKey, event.code)
            setRecordingKey(null)
        }
        // Listen on the window, because the dialog handles Escape on the document.
        window.addEventListener("keydown", take, { capture: true })
        return () => window.removeEventListener("keydown", take, { capture: true })
    }, [recordingKey, capture])

    return { recordingKey, handleKeyRecord: setRecordingKey }
}
