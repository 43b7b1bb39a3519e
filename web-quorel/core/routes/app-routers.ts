/*
 * Builds four routers, one for each navigation preload mode, which all take the same route tree,
 * history, query client and store. They are created while the module loads, so the constants that
 * `createAppRouter` reads must stand above `appRouters`.
 */
import { createBrowserHistory, createRouter } from "@tanstack/react-router"
import { appStore } from "../state/app-store"
import type { NavigationPreloadMode } from "../state/navigation-preload"
import { queryClient } from "../state/query-client"
import { routeTree } from "./route-tree"
import { allowOvertakenTransitions, areViewTransitionsOn, getRouteViewTransitionTypes } from "./route-view-transitions"
import { restoreScrollPositions } from "./saved-scroll-positions"
import "./view-transitions.css"

const PRELOADED_ROUTE_FRESH_FOR = 30_000

/**
 * Shared by the routers, so that each of them reads and changes the same address.
 */
const history = createBrowserHistory()
/**
 * Read once at load. If the user changes the reduced motion setting later, the routers keep the
 * old choice until the page reloads.
 */
const hasViewTransitions = areViewTransitionsOn()

export function createAppRouter(preload: "intent" | "viewport" | false, preloadDelay?: number) {
    // Sets the same value on each call, so the four calls don't disturb each other.
    document.documentElement.toggleAttribute("data-quorel-view-transitions", hasViewTransitions)

    const router = createRouter({
        routeTree,
        history,
        context: { queryClient, store: appStore },
        defaultPreload: preload,
        defaultPreloadDelay: preloadDelay,
        defaultPreloadStaleTime: PRELOADED_ROUTE_FRESH_FOR,
        // A page that is there doesn't wait until its loading view has been seen.
        defaultPendingMinMs: 0,
        defaultViewTransition: hasViewTransitions && { types: getRouteViewTransitionTypes },
        scrollRestoration: false,
    })
    if (hasViewTransitions) {
        allowOvertakenTransitions(router)
        restoreScrollPositions(router)
    }
    return router
}

/** They differ only in when a link loads its page ahead. */
export const appRouters = {
    default: createAppRouter("intent"),
    faster: createAppRouter("intent", 0),
    viewport: createAppRouter("viewport"),
    disable: createAppRouter(false),
} satisfies Record<NavigationPreloadMode, unknown>
