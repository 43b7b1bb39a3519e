import { useState } from "react"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useResettingState } from "@/ui/foundation/use-resetting-state"

/**
 * Returns the lock state, and a function that toggles it. The state changes before the server responds, and changes
 * back if the request fails. After a success, `isTrulyLocked` is ignored until `stored` changes, because it may be
 * outdated.
 */
export function useLockToggle(
    stored: unknown,
    isTrulyLocked: boolean,
    send: (isLocked: boolean) => Promise<unknown>,
): [isLocked: boolean, toggle: () => Promise<void>] {
    const [requested, setRequested] = useState<boolean>()
    const [confirmed, setConfirmed] = useResettingState<boolean | undefined>(stored, undefined)
    const keep = useLatestCallback(setConfirmed)
    const isLocked = requested ?? confirmed ?? isTrulyLocked

    async function toggle() {
        setRequested(!isLocked)
        try {
            await send(!isLocked)
            keep(!isLocked)
        } catch {
            // `send` has already reported the error.
        }
        setRequested(undefined)
    }
    return [isLocked, toggle]
}
