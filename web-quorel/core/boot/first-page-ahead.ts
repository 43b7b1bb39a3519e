import { API_ENDPOINTS, type HttpMethod } from "../api/endpoints"
import { tovFetch } from "../api/request"
import { isMainWindowPage } from "../navigation/main-window-page"
import type { ServerStatus } from "../records/server-status"
import { appStore } from "../state/app-store"
import { queryClient } from "../state/query-client"
import { serverAuthTokenAtom } from "../state/server-auth-token"
import { findGateObstacle } from "../state/server-gate"
import { serverStatusAtom } from "../state/server-status"

interface Question {
    key: string
    methods: readonly [HttpMethod, ...HttpMethod[]]
    endpoint: string
}

/** Long enough for the slowest machine to draw the page that shows the answer. */
const FRESH_FOR = 10_000

const { STATUS, ANIME_COLLECTION, CONTINUITY } = API_ENDPOINTS
const HOME_QUESTIONS: Question[] = [
    ANIME_COLLECTION.GetLibraryCollection,
    STATUS.GetHomeItems,
    CONTINUITY.GetContinuityWatchHistory,
]

/**
 * Asks for what the first page would ask for one after the other, each only once the one before is there: the code of
 * the screen, the server's status, and, if the gate lets the home screen through, its library. The answers wait in the
 * query cache, where the screen's own hooks find them.
 */
export async function loadFirstPageAhead(pathname = window.location.pathname): Promise<void> {
    if (!isMainWindowPage(pathname) || pathname.startsWith("/public/auth")) return
    const isHome = pathname === "/"
    if (isHome) loadHomeScripts()

    const status = await askAhead<ServerStatus>(STATUS.GetStatus)
    if (!status) return
    appStore.set(serverStatusAtom, status)

    const isOpen = !findGateObstacle(status, appStore.get(serverAuthTokenAtom), pathname)
    if (isHome && isOpen && !status.isOffline) await Promise.all(HOME_QUESTIONS.map(askAhead))
}

/** A failure shows where the route itself imports them. */
function loadHomeScripts(): void {
    import("@/shell/main-layout-route").catch(() => {})
    import("@/library/home-screen").catch(() => {})
}

/** Gives nothing when the request fails: the hook then sends its own, and tells of the failure. */
async function askAhead<Reply>({ key, methods: [method], endpoint }: Question) {
    const queryKey = [key]
    // Only the first answer was asked for ahead. Later ones are asked for anew by each screen that shows them.
    queryClient.setQueryDefaults(queryKey, {
        staleTime: ({ state }) => (state.dataUpdateCount === 1 ? FRESH_FOR : 0),
    })
    await queryClient.prefetchQuery({
        queryKey,
        queryFn: async () =>
            (await tovFetch<Reply>({ endpoint, method, password: appStore.get(serverAuthTokenAtom) })) ?? null,
    })
    return queryClient.getQueryData<Reply>(queryKey)
}
