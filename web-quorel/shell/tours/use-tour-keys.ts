import { useLayoutEffect } from "react"
import type { useTour } from "./use-tour"

const ACTIONS = { Escape: "stop", ArrowRight: "next", Enter: "next", ArrowLeft: "prev" } as const

/**
 * Handles the tour's keys before they reach the page. Otherwise they would close a dialog that a step has opened, or
 * activate the focused control.
 */
export function useTourKeys({ status, stop, next, prev }: ReturnType<typeof useTour>): void {
    const isShowingStep = status === "idle"

    // Use a layout effect, so that the keys work as soon as the step is visible.
    useLayoutEffect(() => {
        const actions = { stop, next, prev }
        const isActionKey = (key: string): key is keyof typeof ACTIONS => Object.hasOwn(ACTIONS, key)

        function handlePress(event: KeyboardEvent): void {
            if (!isActionKey(event.key)) return
            event.preventDefault()
            event.stopImmediatePropagation()
            const action = ACTIONS[event.key]
            // During a transition, the user can only stop the tour.
            if (isShowingStep || action === "stop") actions[action]()
        }

        window.addEventListener("keydown", handlePress, { capture: true })
        return () => window.removeEventListener("keydown", handlePress, { capture: true })
    }, [isShowingStep, stop, next, prev])
}
