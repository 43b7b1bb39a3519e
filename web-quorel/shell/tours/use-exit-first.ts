import { type RefObject, useEffect, useState } from "react"

/** Shows one thing at a time: the old one stays until the exit animations of the container's children are over. */
export function useExitFirst<Shown>(current: Shown, container: RefObject<Element | null>) {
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
