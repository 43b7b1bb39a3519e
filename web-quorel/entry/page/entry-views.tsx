import { CloudDownload, FolderOpen, Globe, type LucideIcon, Zap } from "lucide-react"
import type { ReactNode } from "react"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { ServerStatus } from "@/core/records/server-status"
import { DebridStreamPage, OnlineStreamPage, TorrentStreamPage } from "@/entry/places"
import { PluginEpisodeTabIcon } from "@/extensions/places"
import type { PluginEpisodeTab } from "@/extensions/plugins/episode-tabs/plugin-episode-tab-state"
import { hasLoader } from "@/ui/layout/place"
import type { AnimeEntryPageView } from "./entry-page-view"

interface BuiltInView {
    id: AnimeEntryPageView
    name: string
    /** Name in the command palette. */
    command: string
    Icon: LucideIcon
    isEnabled: (status: ServerStatus | undefined) => boolean
}

/** The views that don't come from plugins, in the order of their tabs. */
const BUILT_IN_VIEWS: BuiltInView[] = [
    {
        id: "library",
        name: "Local library",
        command: "Downloaded episodes",
        Icon: FolderOpen,
        isEnabled: () => true,
    },
    {
        id: "torrentstream",
        name: "Torrent streaming",
        command: "Torrent streaming",
        Icon: CloudDownload,
        isEnabled: (status) => hasLoader(TorrentStreamPage) && !!status?.torrentstreamSettings?.enabled,
    },
    {
        id: "debridstream",
        name: "Debrid streaming",
        command: "Debrid streaming",
        Icon: Zap,
        isEnabled: (status) => hasLoader(DebridStreamPage) && !!status?.debridSettings?.enabled,
    },
    {
        id: "onlinestream",
        name: "Online streaming",
        command: "Online streaming",
        Icon: Globe,
        isEnabled: (status) => hasLoader(OnlineStreamPage) && !!status?.settings?.library?.enableOnlinestream,
    },
]

/** Returns the built-in views that are enabled in the server's settings. */
export function getEnabledViews(status: ServerStatus | undefined): AnimeEntryPageView[] {
    return BUILT_IN_VIEWS.filter(({ isEnabled }) => isEnabled(status)).map(({ id }) => id)
}

export interface OfferedView {
    id: AnimeEntryPageView
    name: string
    command: string
    icon: ReactNode
}

/** Returns the views that the user can choose for this anime. Unreleased anime have only the library view. */
export function getOfferedViews(
    media: AnimeMedia | null | undefined,
    status: ServerStatus | undefined,
    pluginTabs: PluginEpisodeTab[],
): OfferedView[] {
    const isReleased = media?.status !== "NOT_YET_RELEASED"
    const enabled = isReleased ? getEnabledViews(status) : ["library"]
    const builtInViews = BUILT_IN_VIEWS.filter(({ id }) => enabled.includes(id))
    return [
        ...builtInViews.map(({ id, name, command, Icon }) => ({
            id,
            name,
            command,
            icon: <Icon aria-hidden="true" />,
        })),
        ...(isReleased ? pluginTabs : []).map(({ viewId, name, icon }) => ({
            id: viewId,
            name,
            command: name,
            icon: <PluginEpisodeTabIcon icon={icon} />,
        })),
    ]
}
