import { type MouseEvent, useLayoutEffect } from "react"

/** Time in ms after a click in a plugin's tray during which the plugin may open something. */
const LONGEST_WAIT = 5000

let areClicksCounted = false
let lastClick: { extensionId: string; time: number } | undefined

/**
 * While plugins are suspended, a plugin may still open something right after the user has clicked in its tray. Any
 * other click ends this permission.
 */
export function useTrayClicks(arePluginsSuspended: boolean): void {
    useLayoutEffect(() => {
        if (!arePluginsSuspended) return
        areClicksCounted = true
        // Capture, so that this runs before the tray handles the click.
        window.addEventListener("click", forgetClick, { capture: true })
        // Clicks in an iframe fire no event here, but the window loses the focus.
        window.addEventListener("blur", forgetClick)
        return () => {
            areClicksCounted = false
            forgetClick()
            window.removeEventListener("click", forgetClick, { capture: true })
            window.removeEventListener("blur", forgetClick)
        }
    }, [arePluginsSuspended])
}

function forgetClick(): void {
    lastClick = undefined
}

/** Clicks that close something don't count. Otherwise, a plugin could reopen its dialog whenever the user closes it. */
const CLOSING_ELEMENTS = ".UI-Modal__overlay, [aria-label=Close], [aria-expanded=true]"

/** Call this for clicks in a plugin's tray. Clicks that scripts generate are ignored. */
export function noteTrayClick(
    { isTrusted, target }: Pick<MouseEvent, "isTrusted" | "target">,
    extensionId: string,
): void {
    if (areClicksCounted && isTrusted && !(target as Element).closest(CLOSING_ELEMENTS))
        lastClick = { extensionId, time: performance.now() }
}

/** Whether the user has just clicked in this plugin's tray. Each click counts only once. */
export function takeTrayClick(extensionId: string): boolean {
    if (lastClick?.extensionId !== extensionId || performance.now() - lastClick.time > LONGEST_WAIT) return false
    forgetClick()
    return true
}

/** Whether a plugin may open something now. While plugins are suspended, this needs a click in the plugin's tray. */
export function mayOpenAutomatically(extensionId: string): boolean {
    return !areClicksCounted || takeTrayClick(extensionId)
}
