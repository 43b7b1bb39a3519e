import { useEffect, useState } from "react"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import type { PlayerKeyAction } from "../../logic/player-keys"

/** The next key press is bound to an action in place of doing anything. It is waited for as long as the asker is there. */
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
        // Before the dialog hears Escape on the document.
        window.addEventListener("keydown", take, { capture: true })
        return () => window.removeEventListener("keydown", take, { capture: true })
    }, [recordingKey, capture])

    return { recordingKey, handleKeyRecord: setRecordingKey }
}
