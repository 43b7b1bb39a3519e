import { flushSync } from "react-dom"
import { isSafari } from "@/core/browser/browser-checks"
import { prefersReducedMotion } from "@/ui/foundation/reduced-motion"

/** While the root element has this attribute, the style sheet animates only the player. */
const ATTRIBUTE = "data-vc-miniplayer-view-transition"

/**
 * Runs an update that resizes the player. A view transition animates the change, unless the browser doesn't support it
 * or the user prefers reduced motion. Safari doesn't animate the change, because the mini player and the sidebar can
 * stay invisible after a transition there.
 */
export function runMiniPlayerViewTransition(update: () => void): void {
    const isSupported = typeof document !== "undefined" && "startViewTransition" in document && !isSafari()
    if (!isSupported || prefersReducedMotion()) {
        update()
        return
    }

    const page = document.documentElement
    const finish = () => page.removeAttribute(ATTRIBUTE)
    page.setAttribute(ATTRIBUTE, "")
    try {
        const transition = document.startViewTransition(() => flushSync(update))
        // The `ready` promise rejects if another transition interrupts this one.
        transition.ready.catch(() => {})
        transition.finished.then(finish, finish)
    } catch {
        finish()
        update()
    }
}
