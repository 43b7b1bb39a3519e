import { type RefObject, useLayoutEffect } from "react"

/** Restores the keyboard focus to a button that lost it because it was disabled while its command was pending. */
export function useFocusWhilePending(area: RefObject<HTMLElement | null>, isPending: boolean): void {
    useLayoutEffect(() => {
        const focused = document.activeElement
        if (!isPending || !(focused instanceof HTMLElement) || !area.current?.contains(focused)) return
        if (!focused.matches(":focus-visible")) return
        return () => {
            queueMicrotask(() => {
                if (document.activeElement === document.body) focused.focus({ preventScroll: true })
            })
        }
    }, [area, isPending])
}
