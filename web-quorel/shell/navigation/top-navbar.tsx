/*
 * Lays out the bar at the top: the sidebar's trigger, a menu, the progress tracking buttons, and
 * at the far end the plugin tray and the chapter downloads. The server's offline state selects the
 * menu and removes the downloads button.
 */
import { useServerStatus } from "@/core/state/server-status"
import { AppSidebarTrigger } from "@/ui/layout/app-sidebar"
import {
    ManualProgressTrackingButton,
    OfflineTopMenu,
    PlaybackProgressTrackingButton,
    PluginTrayManager,
    TopMenu,
} from "../places"
import { AutoHideBar } from "./auto-hide-bar"
import { ChapterDownloadsButton } from "./chapter-downloads-button"
import { LayoutHeaderBackground } from "./layout-header-background"

/** Replaces the sidebar in narrow windows. */
export function TopNavbar() {
    // While the server status is unknown, this is false and the online variant is shown.
    const isOffline = useServerStatus()?.isOffline === true
    // The row scrolls sideways without a scrollbar if its content is too wide. The growing
    // separator pushes what follows it to the end.
    return (
        <AutoHideBar data-top-navbar className="overflow-hidden lg:hidden">
            <LayoutHeaderBackground />
            <div
                data-top-navbar-content-container
                className="relative z-10 flex h-full items-center overflow-x-auto px-gutter [scrollbar-width:none]"
            >
                <div data-top-navbar-content className="flex w-full items-center gap-3">
                    <AppSidebarTrigger />
                    {isOffline ? <OfflineTopMenu /> : <TopMenu />}
                    <PlaybackProgressTrackingButton />
                    <ManualProgressTrackingButton />
                    <div data-top-navbar-content-separator className="flex-1" />
                    <PluginTrayManager place="top" />
                    {!isOffline && <ChapterDownloadsButton />}
                </div>
            </div>
        </AutoHideBar>
    )
}
