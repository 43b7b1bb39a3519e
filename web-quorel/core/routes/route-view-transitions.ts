import type { AnyRouter, ParsedLocation } from "@tanstack/react-router"
import { prefersReducedMotion } from "@/ui/foundation/reduced-motion"
import { getEntryType } from "../navigation/entry-address"

interface LocationChange {
    fromLocation?: ParsedLocation
    toLocation: ParsedLocation
    pathChanged: boolean
    hrefChanged: boolean
    hashChanged: boolean
}

const ROUTE_TRANSITION = "tov-quorel-route"

/** Pages without a transition, because taking a snapshot of them is slow or impossible. */
const PATHS_WITHOUT_TRANSITION = ["/mediastream", "/webview", "/splashscreen"]
const SCROLLED_BEYOND = 8

export function areViewTransitionsOn(): boolean {
    return "startViewTransition" in document && !prefersReducedMotion()
}

/**
 * Returns the view transition types for a navigation, or false for no transition. If another page or entry opens with a
 * transition, also scrolls to the top.
 */
export function getRouteViewTransitionTypes(change: LocationChange): string[] | false {
    // The first page appears without a transition.
    if (!change.fromLocation) return false
    const from = change.fromLocation.pathname
    const to = change.toLocation.pathname
    if (!change.hrefChanged || isOnlyHashChanged(change) || isExcluded(from) || isExcluded(to)) return false
    if (document.querySelector("[data-mpv-vorta-video]")) return false

    if (change.pathChanged || findEntryId(change.fromLocation) !== findEntryId(change.toLocation)) scrollSmoothlyToTop()
    return [ROUTE_TRANSITION]
}

/**
 * Prevents unhandled rejections. The router doesn't handle the transition's `ready` promise, which rejects if the next
 * navigation interrupts the transition.
 */
export function ignoreInterruptedTransitions(router: AnyRouter): void {
    const { startViewTransition } = router
    router.startViewTransition = (update) => {
        const updated = startViewTransition(update)
        document.activeViewTransition?.ready.catch(() => {})
        return updated
    }
}

function isOnlyHashChanged({ hashChanged, pathChanged, fromLocation, toLocation }: LocationChange): boolean {
    return hashChanged && !pathChanged && fromLocation?.searchStr === toLocation.searchStr
}

/**
 * Returns the ID of the anime or manga that an entry page shows. Other URL parameters are ignored, because changes to
 * them must not scroll the page away from the episode that the user is watching.
 */
function findEntryId({ pathname, searchStr }: ParsedLocation): string | null {
    return getEntryType(pathname) ? new URLSearchParams(searchStr).get("id") : null
}

function isExcluded(path: string): boolean {
    return PATHS_WITHOUT_TRANSITION.some((start) => path.startsWith(start))
}

function scrollSmoothlyToTop(): void {
    if (window.scrollY <= SCROLLED_BEYOND && window.scrollX <= SCROLLED_BEYOND) return
    window.scrollTo({ top: 0, left: 0, behavior: "smooth" })
}
