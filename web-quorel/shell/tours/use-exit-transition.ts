import { type RefObject, useEffect, useState } from "react"

/**
 * Returns the value to display. After a change, the previous value stays until the exit animations of the container's
 * children have ended.
 */
export function useExitTransition<Shown>(current: Shown, container: RefObject<Element | null>) {
    const [shown, setShown] = useState(current)
    const isLeaving = shown !== current

    useEffect(() => {
        if (!isLeaving) return
        let isCalledOff = false
        const exits = Array.from(container.current?.children ?? []).flatMap((child) => child.getAnimations())
        Promise.allSettled(exits.map((exit) => exit.finished)).then(() => {
            if (!isCalledOff) setShown(() => current)
        })
        return () => {
            isCalledOff = true
        }
    }, [isLeaving, current, container])

    return { shown, isLeaving }
}
