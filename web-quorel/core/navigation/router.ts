import {
    type AnyRouteMatch,
    rootRouteId,
    useRouter as useLibraryRouter,
    useLocation,
    useMatch,
    useRouterState,
} from "@tanstack/react-router"
import { useAtomValue } from "jotai"
import { useMemo } from "react"
import { isNavigationPreloadEnabled, navigationPreloadModeAtom } from "../state/navigation-preload"
import { useIsSimulatedUser } from "../state/server-status"
import { prefetchEntryFromHref } from "./entry-prefetcher"
import { parseAddress, type SearchValues } from "./search-text"

export interface NavigationOptions {
    /** Whether to scroll to the top of the page. True by default. */
    resetScroll?: boolean
    /** Another name for `resetScroll`, used if `resetScroll` is undefined. */
    scroll?: boolean
}

export interface AppRouter {
    push: (address: string, options?: NavigationOptions) => void
    replace: (address: string, options?: NavigationOptions) => void
    back: () => void
    forward: () => void
    refresh: () => void
}

/**
 * The router's own type only accepts URLs that are defined in the route tree, but the client's URLs are plain strings.
 */
type NavigateToText = (target: {
    to: string
    search: SearchValues
    hash?: string
    replace: boolean
    resetScroll: false
}) => Promise<void>

export function useRouter(): AppRouter {
    const router = useLibraryRouter()
    const isPreloadEnabled = isNavigationPreloadEnabled(useAtomValue(navigationPreloadModeAtom), useIsSimulatedUser())

    return useMemo(() => {
        const navigateToText = router.navigate as unknown as NavigateToText

        const navigate = async (address: string, replace: boolean, { resetScroll, scroll }: NavigationOptions = {}) => {
            if (isPreloadEnabled) prefetchEntryFromHref(address)
            const { path, search, hash } = parseAddress(address)
            const to = path || router.latestLocation.pathname
            // Don't use the router's own scroll reset, because it ignores URLs with a fragment.
            await navigateToText({ to, search, hash, replace, resetScroll: false })
            if (resetScroll ?? scroll ?? true) window.scrollTo({ top: 0, left: 0, behavior: "instant" })
        }

        return {
            push: (address, options) => void navigate(address, false, options),
            replace: (address, options) => void navigate(address, true, options),
            back: () => router.history.back(),
            forward: () => router.history.forward(),
            refresh: () => window.location.reload(),
        }
    }, [router, isPreloadEnabled])
}

export function usePathname(): string {
    return useLocation({ select: ({ pathname }) => pathname })
}

/** Returns false until the client's first page has loaded. */
export function useIsPageShown(): boolean {
    return useRouterState({ select: ({ resolvedLocation }) => !!resolvedLocation })
}

/**
 * Returns the URL's search parameters, including those that the route's schema doesn't define. While the next page
 * loads, the current page keeps its own parameters, and the layout around it gets the new ones.
 */
export function useSearchParams(): URLSearchParams {
    const { routesById } = useLibraryRouter()
    const current = usePathname()
    const currentSearch: object = useLocation({ select: (location) => location.search })
    const ownSearch: object | undefined = useMatch({
        strict: false,
        shouldThrow: false,
        select: ({ routeId, pathname, search }: AnyRouteMatch) => {
            const isPage = routeId !== rootRouteId && !routesById[routeId]?.children
            return isPage && pathname !== current ? search : undefined
        },
    })
    const search = ownSearch ?? currentSearch
    return useMemo(() => {
        const present = Object.entries(search).filter(([, value]) => value !== undefined && value !== null)
        return new URLSearchParams(present.map(([key, value]) => [key, String(value)]))
    }, [search])
}
