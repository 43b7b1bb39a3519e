import { useLayoutEffect } from "react"
import type { useTour } from "./use-tour"

const ACTIONS = { Escape: "stop", ArrowRight: "next", Enter: "next", ArrowLeft: "prev" } as const

/**
 * A tour takes its keys before anything else on the page hears them: a dialog that a step has opened would close, and
 * its focused control would act.
 */
export function useTourKeys({ status, stop, next, prev }: ReturnType<typeof useTour>): void {
    const isShowingStep = status === "idle"

    // From the moment that the step is seen.
    useLayoutEffect(() => {
        const actions = { stop, next, prev }
        const isActionKey = (key: string): key is keyof typeof ACTIONS => Object.hasOwn(ACTIONS, key)

        function handlePress(event: KeyboardEvent): void {
            if (!isActionKey(event.key)) return
            event.preventDefault()
            event.stopImmediatePropagation()
            const action = ACTIONS[event.key]
            // A transition that is under way can be left, but not doubled.
            if (isShowingStep || action === "stop") actions[action]()
        }

        window.addEventListener("keydown", handlePress, { capture: true })
        return () => window.removeEventListener("keydown", handlePress, { capture: true })
    }, [isShowingStep, stop, next, prev])
}
