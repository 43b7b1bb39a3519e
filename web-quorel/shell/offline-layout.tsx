import { useRouterState } from "@tanstack/react-router"
import { type ReactNode, useEffect } from "react"
import { usePathname, useRouter } from "@/core/navigation/router"
import { useServerStatus } from "@/core/state/server-status"
import { StreamStateListener } from "@/playback/streams/status/stream-state-listener"
import { LoadingScreen } from "@/ui/feedback/loading-screen"
import { useHasBeen } from "@/ui/foundation/use-has-been"
import { refetchAfterOutage } from "./listeners/refetches-on-events"
import { useInvalidateQueriesListener } from "./listeners/use-invalidate-queries-listener"
import { useOnReconnect } from "./listeners/use-on-reconnect"
import { IndefiniteLoader } from "./loaders/indefinite-loader"
import { RateLimitLoader } from "./loaders/rate-limit-loader"
import { OfflineSidebar } from "./navigation/offline-sidebar"
import { ErrorExplainer } from "./notices/error-explainer"
import { PageFrame } from "./page-frame"
import { TovCommand } from "./palette/tov-command"
import {
    ListEntryDialog,
    ManualProgressTrackingModal,
    PlaybackProgressTrackingModal,
    PluginScreenBridge,
} from "./places"
import { PlayerHost } from "./player-host"

const OFFLINE_PATHS = ["/offline", "/settings", "/mediastream", "/medialinks"]

/** The layout in offline mode. Pages that aren't available offline redirect to the offline library. */
export function OfflineLayout({ children }: { children: ReactNode }) {
    useInvalidateQueriesListener()
    useOnReconnect(refetchAfterOutage)
    const isAdmitted = useIsAdmitted()

    if (!isAdmitted) return <LoadingScreen />
    return (
        <>
            <StreamStateListener />
            <ListEntryDialog />
            <PlaybackProgressTrackingModal />
            <ManualProgressTrackingModal />
            <ErrorExplainer />
            <TovCommand />
            <PluginScreenBridge />
            <PlayerHost />
            <IndefiniteLoader />
            <RateLimitLoader />
            <PageFrame sidebar={<OfflineSidebar />}>{children}</PageFrame>
        </>
    )
}

/**
 * Redirects to the offline library if the page isn't available offline. Returns true once an available page has loaded.
 */
function useIsAdmitted(): boolean {
    const isOffline = useServerStatus()?.isOffline
    const pathname = usePathname()
    const { replace } = useRouter()

    // biome-ignore lint/correctness/useExhaustiveDependencies: redirects whenever the path or the mode changes
    useEffect(() => {
        if (!isAllowed(pathname)) replace("/offline")
    }, [pathname, isOffline])

    // Use the path of the loaded page. During a redirect, `pathname` changes before "/offline" has loaded, so the
    // unavailable page would render.
    const shownPath = useRouterState({ select: ({ resolvedLocation }) => resolvedLocation?.pathname })
    return useHasBeen(isAllowed(shownPath))
}

function isAllowed(path = ""): boolean {
    return OFFLINE_PATHS.some((start) => path.startsWith(start))
}
