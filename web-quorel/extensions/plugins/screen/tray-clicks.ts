import { type MouseEvent, useLayoutEffect } from "react"

/** In milliseconds. */
const LONGEST_WAIT = 5000

let areCounted = false
let lastClick: { extensionId: string; time: number } | undefined

/**
 * Where plugins rest, one may still do what the user has just clicked for in its tray. Every other click ends that: the
 * one that led here, too.
 */
export function useTrayClicks(doPluginsRest: boolean): void {
    useLayoutEffect(() => {
        if (!doPluginsRest) return
        areCounted = true
        // Before the tray hears of the click.
        window.addEventListener("click", forgetClick, { capture: true })
        // The page hears nothing of the clicks in a frame, but that it has the focus.
        window.addEventListener("blur", forgetClick)
        return () => {
            areCounted = false
            forgetClick()
            window.removeEventListener("click", forgetClick, { capture: true })
            window.removeEventListener("blur", forgetClick)
        }
    }, [doPluginsRest])
}

function forgetClick(): void {
    lastClick = undefined
}

/** A dialog in the tray would open again whenever the user closes it, and who closes something has asked for nothing. */
const ASKING_FOR_NOTHING = ".UI-Modal__overlay, [aria-label=Close], [aria-expanded=true]"

/** For what belongs to a plugin's tray. Scripts can't make a trusted click. */
export function noteTrayClick(
    { isTrusted, target }: Pick<MouseEvent, "isTrusted" | "target">,
    extensionId: string,
): void {
    if (areCounted && isTrusted && !(target as Element).closest(ASKING_FOR_NOTHING))
        lastClick = { extensionId, time: performance.now() }
}

/** Whether the user has just clicked for something that this plugin does. Each click counts once. */
export function takeTrayClick(extensionId: string): boolean {
    if (lastClick?.extensionId !== extensionId || performance.now() - lastClick.time > LONGEST_WAIT) return false
    forgetClick()
    return true
}

/** Whether a plugin may open something by itself. */
export function mayOpenUnasked(extensionId: string): boolean {
    return !areCounted || takeTrayClick(extensionId)
}
