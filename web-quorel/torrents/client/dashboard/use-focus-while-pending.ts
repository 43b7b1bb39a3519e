import { type RefObject, useLayoutEffect } from "react"

/** A button that is disabled while its command runs loses the focus: who uses the keyboard finds it there again. */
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
