import { fillPath } from "../api/endpoint-path"
import { API_ENDPOINTS, type HttpMethod } from "../api/endpoints"
import { rememberEntryPrefetch } from "../api/entry-prefetch-freshness"
import { tovFetch } from "../api/request"
import { isMainWindowPage } from "../navigation/main-window-page"
import type { ServerStatus } from "../records/server-status"
import { appStore } from "../state/app-store"
import { queryClient } from "../state/query-client"
import { serverAuthTokenAtom } from "../state/server-auth-token"
import { findGateObstacle } from "../state/server-gate"
import { serverStatusAtom } from "../state/server-status"

interface Operation {
    key: string
    methods: readonly [HttpMethod, ...HttpMethod[]]
    endpoint: string
}

interface FirstScreen {
    loadScript: () => Promise<unknown>
    prefetchData: () => Promise<unknown>
}

/** Time in ms for which prefetched data stays fresh. Must be long enough for slow machines to render the first page. */
const FRESH_FOR = 10_000

const { STATUS, ANIME_COLLECTION, ANIME_ENTRIES, CONTINUITY } = API_ENDPOINTS
const HOME_OPERATIONS: Operation[] = [
    ANIME_COLLECTION.GetLibraryCollection,
    STATUS.GetHomeItems,
    CONTINUITY.GetContinuityWatchHistory,
]

/**
 * Prefetches the server's status. If the first page is the home screen or an anime's page, also prefetches its code
 * and, if the status allows it, its data. The data then doesn't have to wait for the code.
 */
export async function prefetchFirstPage(address = window.location.href): Promise<void> {
    const { pathname, searchParams } = new URL(address, window.location.origin)
    if (!isMainWindowPage(pathname) || pathname.startsWith("/public/auth")) return
    const screen = findFirstScreen(pathname, searchParams.get("id"))
    if (screen) loadScripts(screen)

    const status = await prefetch<ServerStatus>(STATUS.GetStatus)
    if (!status) return
    appStore.set(serverStatusAtom, status)

    const isOpen = !findGateObstacle(status, appStore.get(serverAuthTokenAtom), pathname)
    if (isOpen && !status.isOffline) await screen?.prefetchData()
}

function findFirstScreen(pathname: string, id: string | null): FirstScreen | undefined {
    if (pathname === "/") {
        return {
            loadScript: () => import("@/library/home/home-screen"),
            prefetchData: () => Promise.all(HOME_OPERATIONS.map((operation) => prefetch(operation))),
        }
    }
    if (pathname === "/entry" && id) {
        return { loadScript: () => import("@/entry/page/anime-entry-page"), prefetchData: () => prefetchEntry(id) }
    }
    return undefined
}

/** Ignores failures, because the route imports the same modules and shows the error. */
function loadScripts({ loadScript }: FirstScreen): void {
    import("@/shell/main-layout-route").catch(() => {})
    loadScript().catch(() => {})
}

async function prefetchEntry(id: string) {
    await prefetch(ANIME_ENTRIES.GetAnimeEntry, id)
    rememberEntryPrefetch("anime", id)
}

/** Resolves to undefined if the request fails. The screen's hook then repeats the request. */
async function prefetch<Reply>({ key, methods: [method], endpoint }: Operation, ...values: string[]) {
    const queryKey = [key, ...values]
    // Only the first response is prefetched. Later responses are stale immediately, so that each screen requests its
    // data again.
    queryClient.setQueryDefaults(queryKey, {
        staleTime: ({ state }) => (state.dataUpdateCount === 1 ? FRESH_FOR : 0),
    })
    await queryClient.prefetchQuery({
        queryKey,
        queryFn: async () => (await tovFetch<Reply>({ endpoint: fillPath(endpoint, ...values), method })) ?? null,
    })
    return queryClient.getQueryData<Reply>(queryKey)
}
