import { useState } from "react"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useResettingState } from "@/ui/foundation/use-resetting-state"

/**
 * Returns a lock state that changes immediately on toggle. If the request fails, the state is reverted. Otherwise, it
 * is kept until `stored` changes after the request.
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
            // The request has already shown an error.
        }
        setRequested(undefined)
    }
    return [isLocked, toggle]
}
