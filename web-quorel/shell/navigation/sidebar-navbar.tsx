/*
 * Renders the sidebar's occasional entries in a column: manga downloads on manga pages while the
 * server is online, then the two progress tracking buttons. The downloads entry opens its dialog
 * through a shared atom, after closing the drawer. The expand and unexpand handlers come from the
 * parent and are attached to the manga menu alone.
 */
import { useSetAtom } from "jotai"
import { FolderDown } from "lucide-react"
import { useState } from "react"
import { usePathname } from "@/core/navigation/router"
import { useServerStatus } from "@/core/state/server-status"
import { chapterDownloadsModalOpenAtom } from "@/manga/downloads/chapter-downloads-modal-state"
import { useAppSidebarContext } from "@/ui/layout/app-sidebar-context"
import { ManualProgressTrackingButton, PlaybackProgressTrackingButton } from "../places"
import { SidebarMenu } from "./sidebar-menu"

interface SidebarNavbarProps {
    isCollapsed: boolean
    handleExpandSidebar: () => void
    handleUnexpandedSidebar: () => void
}

/** Sidebar entries that are shown only when needed: manga downloads and progress tracking. */
export function SidebarNavbar({ isCollapsed, handleExpandSidebar, handleUnexpandedSidebar }: SidebarNavbarProps) {
    // An unknown server status counts as online, so the manga menu isn't held back while the
    // status loads.
    const isOffline = useServerStatus()?.isOffline === true
    const isOnMangaPage = usePathname().startsWith("/manga")
    // Once shown, the entry keeps its space. Otherwise, "Back" would move away from the pointer on leaving manga pages.
    const [keepsSpace, setKeepsSpace] = useState(false)
    // Setting state while rendering makes React render again at once, before anything is painted.
    // The check of keepsSpace is what stops this from looping. The flag is never reset, so the
    // space stays until the component unmounts.
    if (isOnMangaPage && !keepsSpace) setKeepsSpace(true)
    const { setOpen: setDrawerOpen } = useAppSidebarContext()
    const openChapterDownloads = useSetAtom(chapterDownloadsModalOpenAtom)

    const showChapterDownloads = () => {
        setDrawerOpen(false)
        openChapterDownloads(true)
    }
    const mangaDownloads = { name: "Manga Downloads", iconType: FolderDown, onClick: showChapterDownloads }
    // Until the first visit to a manga page, the wrapper uses "contents" and has no box of its
    // own. Afterwards it has a minimum height, but in wide windows only. Wrappers with
    // "empty:hidden" disappear when their button renders nothing; otherwise they would still add a
    // gap to the column.
    return (
        <div data-sidebar-navbar className="flex flex-col gap-1">
            {!isOffline && (
                <div className={keepsSpace ? "max-lg:contents lg:min-h-10" : "contents"}>
                    <SidebarMenu
                        data-sidebar-navbar-vertical-menu
                        aria-label="Manga"
                        className="empty:hidden"
                        collapsed={isCollapsed}
                        items={isOnMangaPage ? [mangaDownloads] : []}
                        onMouseEnter={handleExpandSidebar}
                        onMouseLeave={handleUnexpandedSidebar}
                    />
                </div>
            )}
            <div
                data-sidebar-navbar-playback-manager-progress-tracking-button
                className="flex justify-center empty:hidden"
            >
                <PlaybackProgressTrackingButton asSidebarButton />
            </div>
            <div data-sidebar-navbar-manual-progress-tracking-button className="flex justify-center empty:hidden">
                <ManualProgressTrackingButton asSidebarButton />
            </div>
        </div>
    )
}
