import { createBrowserHistory, createRouter } from "@tanstack/react-router"
import { isSafari } from "../browser/browser-checks"
import { appStore } from "../state/app-store"
import { queryClient } from "../state/query-client"
import { routeTree } from "./route-tree"
import {
    areViewTransitionsOn,
    getRouteViewTransitionTypes,
    ignoreInterruptedTransitions,
} from "./route-view-transitions"
import { restoreScrollPositions } from "./saved-scroll-positions"
import "./view-transitions.css"

const PRELOADED_ROUTE_FRESH_FOR = 30_000

const hasViewTransitions = areViewTransitionsOn()
document.documentElement.toggleAttribute("data-quorel-view-transitions", hasViewTransitions)
document.documentElement.toggleAttribute("data-fades-whole-page", isSafari())

/** There is no default preload mode, because each `AppLink` sets its own. */
export const appRouter = createRouter({
    routeTree,
    history: createBrowserHistory(),
    context: { queryClient, store: appStore },
    defaultPreloadStaleTime: PRELOADED_ROUTE_FRESH_FOR,
    // Show a page as soon as it's ready, even if its loading view has only just appeared.
    defaultPendingMinMs: 0,
    defaultViewTransition: hasViewTransitions && { types: getRouteViewTransitionTypes },
    scrollRestoration: false,
})

if (hasViewTransitions) {
    ignoreInterruptedTransitions(appRouter)
    restoreScrollPositions(appRouter)
}
