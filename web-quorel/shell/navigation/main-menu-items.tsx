/*
 * Builds the sidebar's page entries from the server's settings, the current path and a few live
 * counts. `useMainMenuItems` lists the entries in display order, with `false` in place of those
 * whose condition fails, then drops these and marks the current page. The torrent counts arrive by
 * websocket and are kept in local state, while the other counts come from shared state. The result
 * is recomputed on each render, so a settings change shows up at once.
 */
import { useAtomValue } from "jotai"
import {
    BookOpen,
    CalendarDays,
    Compass,
    Download,
    HardDriveDownload,
    House,
    ListChecks,
    Magnet,
    Rss,
    ScanSearch,
    Search,
    Zap,
} from "lucide-react"
import { useState } from "react"
import { usePathname } from "@/core/navigation/router"
import type { ActiveTorrentCount } from "@/core/records/torrent-client"
import { TorrentClientKind } from "@/core/records/torrent-client-kind"
import { useWebsocketMessageListener } from "@/core/socket/use-websocket-listener"
import { useMissingEpisodeCount } from "@/core/state/missing-episodes"
import { useHasDebridService, useServerStatus } from "@/core/state/server-status"
import type { VerticalMenuItem } from "@/ui/navigation/vertical-menu"
import { autoDownloaderQueueCountAtom } from "../listeners/auto-downloader-items"
import { SidebarBadge } from "./sidebar-badge"

/**
 * The `id` is what the user's list of unpinned entries refers to, so renaming one would pin that
 * page again for users who had unpinned it.
 */
export type SidebarMenuItem = VerticalMenuItem & { id: string }

/**
 * Clients without an entry here get the `Download` icon through the `??` at the lookup.
 */
const TORRENT_LIST_ICONS: { [client: string]: typeof Download } = {
    [TorrentClientKind.QBITTORRENT]: Magnet,
    [TorrentClientKind.TOVARIN]: HardDriveDownload,
}

/** Returns the menu entries of the pages that can be used with the server's settings. */
export function useMainMenuItems(): SidebarMenuItem[] {
    const pathname = usePathname()
    // The fallback to an empty object lets the destructuring work before the status has arrived;
    // both values are undefined then.
    const { library, torrent } = useServerStatus()?.settings ?? {}
    const { hasDebridService } = useHasDebridService()
    const missingEpisodeCount = useMissingEpisodeCount()
    const queueCount = useAtomValue(autoDownloaderQueueCountAtom)
    const torrents = useActiveTorrentCount()

    const torrentClient = torrent?.defaultTorrentClient ?? ""
    // An unset provider counts as available, because just the explicit value "none" turns torrents
    // off. A missing library path, in contrast, counts as no library.
    const hasTorrents = library?.torrentProvider !== "none"
    const hasLibrary = !!library?.libraryPath
    // With the setting off, zeros replace the received counts, which also removes the seeding
    // suffix from the entry's name.
    const { downloading, paused, seeding } = torrent?.showActiveTorrentCount ? torrents : NO_TORRENTS

    const items: (SidebarMenuItem | false)[] = [
        { id: "home", name: "Home", href: "/", iconType: House },
        {
            id: "schedule",
            name: "Schedule",
            href: "/schedule",
            iconType: CalendarDays,
            addon: <SidebarBadge count={missingEpisodeCount} intent="alert-solid" />,
        },
        !!library?.enableManga && {
            id: "manga",
            name: "Manga",
            href: "/manga",
            iconType: BookOpen,
            isCurrent: pathname.startsWith("/manga"),
        },
        { id: "lists", name: "My lists", href: "/lists", iconType: ListChecks },
        { id: "discover", name: "Discover", href: "/discover", iconType: Compass },
        { id: "search", name: "Search", href: "/search", iconType: Search },
        hasTorrents &&
            torrentClient !== TorrentClientKind.NONE && {
                id: "torrent-list",
                name: seeding ? `Torrent list (${seeding} seeding)` : "Torrent list",
                href: torrentClient === TorrentClientKind.TOVARIN ? "/torrent-client" : "/torrent-list",
                iconType: TORRENT_LIST_ICONS[torrentClient] ?? Download,
                isCurrent: pathname === "/torrent-list" || pathname === "/torrent-client",
                addon: <SidebarBadge count={downloading + paused} intent="success-solid" />,
            },
        hasDebridService && { id: "debrid", name: "Debrid", href: "/debrid", iconType: Zap },
        hasLibrary && {
            id: "scan-summaries",
            name: "Scan summaries",
            href: "/scan-summaries",
            iconType: ScanSearch,
        },
        hasTorrents &&
            hasLibrary && {
                id: "auto-downloader",
                name: "Auto Downloader",
                href: "/auto-downloader",
                iconType: Rss,
                addon: <SidebarBadge count={queueCount} intent="alert-solid" />,
            },
    ]
    // `isCurrent` comes before the spread, so an entry's own value wins over the exact path
    // comparison. Manga relies on this: on "/manga/5" the comparison with "/manga" gives false,
    // but the entry's prefix test gives true.
    return items.filter((item) => item !== false).map((item) => ({ isCurrent: pathname === item.href, ...item }))
}

const NO_TORRENTS = { downloading: 0, paused: 0, seeding: 0 }

/**
 * Listens even while the setting is off, so the last counts are at hand when it is turned on.
 * Until the first message arrives, the counts are zero.
 */
function useActiveTorrentCount(): typeof NO_TORRENTS {
    const [counts, setCounts] = useState<ActiveTorrentCount | null>()
    useWebsocketMessageListener({ type: "active-torrent-count-updated", onMessage: setCounts })
    return {
        downloading: counts?.downloading ?? 0,
        paused: counts?.paused ?? 0,
        seeding: counts?.seeding ?? 0,
    }
}
