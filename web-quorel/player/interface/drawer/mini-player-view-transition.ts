import { flushSync } from "react-dom"
import { prefersReducedMotion } from "@/ui/foundation/reduced-motion"

/** The style sheet moves the player, and nothing else, while the page carries it. */
const ATTRIBUTE = "data-vc-miniplayer-view-transition"

/** Changes the player's size, and lets the picture glide to its new place where the browser can do that. */
export function runMiniPlayerViewTransition(update: () => void): void {
    if (typeof document === "undefined" || !("startViewTransition" in document) || prefersReducedMotion()) {
        update()
        return
    }

    const page = document.documentElement
    const finish = () => page.removeAttribute(ATTRIBUTE)
    page.setAttribute(ATTRIBUTE, "")
    try {
        const transition = document.startViewTransition(() => flushSync(update))
        // It fails when another transition overtakes it.
        transition.ready.catch(() => {})
        transition.finished.then(finish, finish)
    } catch {
        finish()
        update()
    }
}
