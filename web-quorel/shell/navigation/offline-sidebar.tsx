/*
 * Renders the sidebar for offline mode, with the offline pages at the top and the application
 * entries at the bottom. The menus are short and fixed except for the manga entry, so there is no
 * "More" group here. Leaving offline mode takes two steps: the menu entry opens a confirmation
 * dialog, and confirming it sends the request to the server.
 */
import { BookOpen, Settings, Tv, Wifi } from "lucide-react"
import { useSetOfflineMode } from "@/core/api/offline-sync"
import { usePathname } from "@/core/navigation/router"
import { useServerStatus } from "@/core/state/server-status"
import { AppSidebar } from "@/ui/layout/app-sidebar"
import { Avatar } from "@/ui/layout/avatar"
import { ConfirmationDialog, useConfirmationDialog } from "@/ui/overlays/confirmation-dialog"
import { PluginTrayManager } from "../places"
import { SidebarLogo } from "./sidebar-logo"
import { SidebarMenu } from "./sidebar-menu"
import { SidebarNavbar } from "./sidebar-navbar"
import { useSidebarExpansion } from "./use-sidebar-expansion"

export function OfflineSidebar() {
    const pathname = usePathname()
    // Missing settings hide the manga entry, as the comparison needs an explicit `true`.
    const hasManga = useServerStatus()?.settings?.library?.enableManga === true
    // One hook supplies both the props of the sidebar panel and the flags for its content, so the
    // menus and the "Offline" label follow the same state as the panel.
    const { isCollapsed, isExpanded, panel } = useSidebarExpansion()
    const { mutate: setOfflineMode } = useSetOfflineMode()
    const confirmation = useConfirmationDialog({
        title: "Disable offline mode",
        description: "Are you sure you want to disable offline mode?",
        actionText: "Yes",
        actionIntent: "primary",
        // Sends the request and changes nothing locally. `MainLayoutRoute` swaps the layout, and
        // with it this sidebar, once the server status no longer says offline.
        onConfirm: () => setOfflineMode({ enabled: false }),
    })

    // The prefix test keeps the entry marked on pages below "/offline/manga". The anime entry has
    // to compare exactly, because "/offline" is also a prefix of the manga address and both
    // entries would be marked there.
    const mangaItem = {
        name: "Manga",
        href: "/offline/manga",
        iconType: BookOpen,
        isCurrent: pathname.startsWith("/offline/manga"),
    }
    // The dialog stays outside `AppSidebar`, whose content is mounted twice while the drawer is
    // open. Inside, two copies would share one open state and appear together.
    return (
        <>
            <AppSidebar {...panel}>
                <div className="flex flex-col gap-1">
                    <SidebarLogo />
                    <SidebarMenu
                        aria-label="Main"
                        collapsed={isCollapsed}
                        items={[
                            {
                                name: "Anime Library",
                                href: "/offline",
                                iconType: Tv,
                                isCurrent: pathname === "/offline",
                            },
                            ...(hasManga ? [mangaItem] : []),
                        ]}
                    />
                    <SidebarNavbar
                        isCollapsed={isCollapsed}
                        handleExpandSidebar={() => {}}
                        handleUnexpandedSidebar={() => {}}
                    />
                    <PluginTrayManager place="sidebar" />
                </div>
                <div className="flex flex-col gap-1">
                    <SidebarMenu
                        aria-label="Application"
                        collapsed={isCollapsed}
                        items={[
                            { name: "Disable offline mode", iconType: Wifi, onClick: confirmation.open },
                            {
                                name: "Settings",
                                href: "/settings",
                                iconType: Settings,
                                isCurrent: pathname === "/settings",
                            },
                        ]}
                    />
                    <div className="hidden items-center gap-3 p-2 lg:flex">
                        <Avatar size="sm" />
                        {isExpanded && <span className="font-medium text-muted-highlight text-sm">Offline</span>}
                    </div>
                </div>
            </AppSidebar>
            <ConfirmationDialog {...confirmation} />
        </>
    )
}
