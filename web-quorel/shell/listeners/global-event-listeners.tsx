import { useSetAtom } from "jotai"
import { useCallback, useEffect } from "react"
import { API_ENDPOINTS } from "@/core/api/endpoints"
import { toast } from "@/core/browser/toast"
import { useIsPageShown, usePathname, useRouter } from "@/core/navigation/router"
import type { LocalSyncQueueState } from "@/core/records/offline-sync"
import type { ServerEvents } from "@/core/socket/socket-events"
import { useConnectionLoss } from "@/core/socket/use-connection-loss"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { anilistLoginModalOpenAtom } from "@/core/state/anilist-login-modal"
import { syncIsActiveAtom } from "@/core/state/offline-sync"
import { useServerStatus } from "@/core/state/server-status"
import {
    useAnilistCollectionLoader,
    useLibraryCollectionLoader,
    useMissingEpisodesLoader,
} from "@/core/views/collection-loaders"
import { LoadingScreen } from "@/ui/feedback/loading-screen"
import { ChangelogTourStart } from "../places"
import { useAutoDownloaderItemsLoader } from "./auto-downloader-items"
import { refetchInOrder } from "./refetch-in-order"
import { REFETCHES_ON_EVENTS, refetchAfterOutage } from "./refetches-on-events"
import { useExternalPlayerListener } from "./use-external-player-listener"
import { useInvalidateQueriesListener } from "./use-invalidate-queries-listener"
import { useMangaCollectionLoader } from "./use-manga-collection-loader"
import { useOnReconnect } from "./use-on-reconnect"

/** Handles server events that can concern any page, and keeps shared data up to date. */
export function GlobalEventListeners() {
    useLibraryCollectionLoader()
    useInvalidateQueriesListener()
    useExternalPlayerListener()
    useSyncQueueListener()
    useAnilistLogoutListener()
    useOnReconnect(refetchAfterOutage)

    const isPageShown = useIsPageShown()
    const isOffline = useServerStatus()?.isOffline === true
    useLeaveOfflinePages(isOffline)

    return (
        <>
            {EVENT_TYPES.map((type) => (
                <EventListener key={type} type={type} onMessage={REACTIONS[type]} />
            ))}
            {isPageShown && <ListLoaders />}
            <ChangelogTourStart />
            {isOffline && <LoadingScreen />}
        </>
    )
}

/** Mounted only after the first page has loaded, because the user's lists can be several megabytes long. */
function ListLoaders() {
    useAnilistCollectionLoader()
    useMangaCollectionLoader()
    useMissingEpisodesLoader()
    useAutoDownloaderItemsLoader()
    return null
}

const REACTIONS = {
    ...REFETCHES_ON_EVENTS,
    "info-toast": (text) => toast.info(text),
    "success-toast": (text) => toast.success(text),
    "warning-toast": (text) => toast.warning(text),
    "error-toast": (text) => toast.error(text),
    "console-log": (value) => console.log(value),
    "console-warn": (value) => console.warn(value),
} satisfies { [Type in keyof ServerEvents]?: (payload: unknown) => void }

const EVENT_TYPES = Object.keys(REACTIONS) as (keyof typeof REACTIONS)[]

function EventListener(listener: { type: keyof ServerEvents; onMessage: (payload: unknown) => void }) {
    useWebsocketMessageListener(listener)
    return null
}

function useSyncQueueListener(): void {
    const setIsActive = useSetAtom(syncIsActiveAtom)
    const onMessage = useCallback(
        (queue: LocalSyncQueueState | null | undefined) =>
            setIsActive(hasEntries(queue?.animeTasks) || hasEntries(queue?.mangaTasks)),
        [setIsActive],
    )
    useWebsocketMessageListener({ type: "sync-local-queue-state", onMessage })
    useWebsocketMessageListener({ type: "sync-local-finished", onMessage })
    // Reset the flag on unmount and after a connection loss, because sync events are missed then.
    const forget = useCallback(() => setIsActive(false), [setIsActive])
    useEffect(() => forget, [forget])
    useConnectionLoss(forget)
}

function hasEntries(tasks: object | null | undefined): boolean {
    return Object.keys(tasks ?? {}).length > 0
}

const refetchStatus = refetchInOrder(API_ENDPOINTS.STATUS.GetStatus)

function useAnilistLogoutListener(): void {
    const setLoginModalOpen = useSetAtom(anilistLoginModalOpenAtom)
    const onMessage = useCallback(
        async (text: string | null | undefined) => {
            await refetchStatus()
            toast.warning(text)
            // Reload the lists, because the old ones belonged to the AniList account.
            void REFETCHES_ON_EVENTS["refreshed-anilist-anime-collection"]()
            void REFETCHES_ON_EVENTS["refreshed-anilist-manga-collection"]()
            setTimeout(() => setLoginModalOpen(true), 1000)
        },
        [setLoginModalOpen],
    )
    useWebsocketMessageListener({ type: "server-logged-out-anilist", onMessage })
}

function useLeaveOfflinePages(isOffline: boolean): void {
    const pathname = usePathname()
    const { replace } = useRouter()

    useEffect(() => {
        if (!isOffline && pathname.startsWith("/offline")) replace("/")
    }, [isOffline, pathname, replace])
}
