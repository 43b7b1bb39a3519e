/*
 * Picks the online or the offline page layout from the server status and renders the current
 * route's page inside it through `Outlet`. Both variants put the same top navbar above the page,
 * but wrap it in different layout components.
 */
import { Outlet } from "@tanstack/react-router"
import type { ReactNode } from "react"
import { useServerStatus } from "@/core/state/server-status"
import { ClientErrorFallback } from "@/ui/feedback/client-error-fallback"
import { ErrorBoundary } from "@/ui/feedback/error-boundary"
import { screenSlot } from "@/ui/layout/place"
import { MainLayout } from "./main-layout"
import { TopNavbar } from "./navigation/top-navbar"
import { IssueRecorder, TourOverlay } from "./places"
import { ServerDataWrapper } from "./server-data-wrapper"

/**
 * The `then` step picks the named export, because the dynamic import resolves to the whole module
 * and not to a component.
 */
const OfflineLayout = screenSlot<{ children: ReactNode }>(() =>
    import("./offline-layout").then((module) => module.OfflineLayout),
)

/**
 * Layout of all regular pages. `ServerDataWrapper` stays mounted when the server switches between online and offline
 * mode.
 */
export function MainLayoutRoute() {
    // A status that hasn't arrived yet counts as online, since `undefined === true` is false.
    const isOffline = useServerStatus()?.isOffline === true
    return (
        <>
            <ServerDataWrapper>{isOffline ? <OfflinePages /> : <OnlinePages />}</ServerDataWrapper>
            {/* Outside `ServerDataWrapper`, so that a recording continues while the server restarts. */}
            <IssueRecorder />
        </>
    )
}

function OnlinePages() {
    return (
        <>
            <MainLayout>
                <div data-main-layout-container>
                    <TopNavbar />
                    <div data-main-layout-content>
                        <ErrorBoundary fallback={ClientErrorFallback}>
                            <Outlet />
                        </ErrorBoundary>
                    </div>
                </div>
            </MainLayout>
            <TourOverlay />
        </>
    )
}

/**
 * This is a different component type from `OnlinePages`, so React unmounts the whole previous tree
 * on a switch, including the state held by the page.
 */
function OfflinePages() {
    return (
        <OfflineLayout>
            <div data-offline-layout-container>
                <TopNavbar />
                <div data-offline-layout-content>
                    <Outlet />
                </div>
            </div>
        </OfflineLayout>
    )
}
