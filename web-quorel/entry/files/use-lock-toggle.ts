import { useState } from "react"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useStatePer } from "@/ui/foundation/use-state-per"

/**
 * A lock that shows its new state at once, whichever older answers still come. Once that is taken, it stays until
 * `stored` is another; a refused one gives way to the true state.
 */
export function useLockToggle(
    stored: unknown,
    isTrulyLocked: boolean,
    send: (isLocked: boolean) => Promise<unknown>,
): [isLocked: boolean, toggle: () => Promise<void>] {
    const [asked, setAsked] = useState<boolean>()
    const [taken, setTaken] = useStatePer<boolean | undefined>(stored, undefined)
    const keep = useLatestCallback(setTaken)
    const isLocked = asked ?? taken ?? isTrulyLocked

    async function toggle() {
        setAsked(!isLocked)
        try {
            await send(!isLocked)
            keep(!isLocked)
        } catch {
            // The request has told the user.
        }
        setAsked(undefined)
    }
    return [isLocked, toggle]
}
