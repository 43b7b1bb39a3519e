/*
 * Defines which tabs the settings page has, how they are grouped and ordered, and how one is found
 * by its value. The tab list renders the groups as they stand, while the page looks up the chosen
 * value and renders that tab's panel. Each panel is imported dynamically, and `place` turns the
 * import into a component. This happens once, when the module loads, so a panel keeps the same
 * component type between renders and isn't remounted by them.
 */
import {
    BookOpen,
    Bug,
    Cast,
    Clapperboard,
    Cloud,
    Folder,
    Gamepad2,
    Link,
    type LucideIcon,
    Magnet,
    MonitorCog,
    MonitorPlay,
    Palette,
    Radio,
    RadioTower,
    Server,
    Tv,
    UserRound,
    Users,
} from "lucide-react"
import type { ComponentType } from "react"
import { place } from "@/ui/layout/place"

/**
 * One entry describes both the button in the list and the panel that it opens. The page decides by
 * `form` alone whether to put the main form around the panel, so a new panel with fields for the
 * server's settings needs "main" here. Without it, the panel is rendered with no form around it.
 */
export interface SettingsTab {
    /**
     * Identifies the tab in the shared atom, in the URL's `tab` parameter and in the record of
     * unsaved edits. It has to be unique, because the lookup returns the first match. After a
     * change of this value, links with the old one open the first tab instead.
     */
    value: string
    /**
     * Only shown to the user, so it can differ from the value and change without breaking links.
     * For example, "mediastream" is shown as "Transcoding / Direct Play". The page's tests do find
     * tabs by this text.
     */
    label: string
    /**
     * Capitalized like `Panel`, because JSX takes a lowercase tag name for an HTML element.
     */
    Icon: LucideIcon
    /**
     * Rendered without props, so a panel has to get its data from the surrounding form or from
     * shared state.
     */
    Panel: ComponentType
    /**
     * "main" if the panel's fields belong to the form for the server's settings. Other panels have their own form or
     * need none.
     */
    form?: "main"
}

/** The tabs of the settings page. Each inner array is shown as one group. */
export const SETTINGS_TABS: SettingsTab[][] = [
    [
        {
            value: "tovarin",
            label: "App",
            Icon: Server,
            Panel: place(() => import("../tabs/app/app-settings-panel").then((module) => module.AppSettingsPanel)),
            form: "main",
        },
        {
            value: "ui",
            label: "User Interface",
            Icon: Palette,
            Panel: place(() => import("../theme/ui-settings-form").then((module) => module.UiSettingsForm)),
        },
        {
            value: "library",
            label: "Local Anime Library",
            Icon: Folder,
            Panel: place(() =>
                import("../tabs/library/local-anime-library-panel").then((module) => module.LocalAnimeLibraryPanel),
            ),
            form: "main",
        },
    ],
    [
        {
            value: "playback",
            label: "Video Playback",
            Icon: Clapperboard,
            Panel: place(() =>
                import("../tabs/playback/video-playback-panel").then((module) => module.VideoPlaybackPanel),
            ),
        },
        {
            value: "media-player",
            label: "Desktop Media Player",
            Icon: MonitorPlay,
            Panel: place(() =>
                import("../tabs/desktop-media-player-panel").then((module) => module.DesktopMediaPlayerPanel),
            ),
            form: "main",
        },
        {
            value: "external-player-link",
            label: "External Player Link",
            Icon: Link,
            Panel: place(() =>
                import("../tabs/external-player-link-panel").then((module) => module.ExternalPlayerLinkPanel),
            ),
        },
        {
            value: "mediastream",
            label: "Transcoding / Direct Play",
            Icon: Cast,
            Panel: place(() =>
                import("../record-forms/transcoding-settings-panel").then((module) => module.TranscodingSettingsPanel),
            ),
        },
    ],
    [
        {
            value: "torrent",
            label: "Torrent Provider",
            Icon: RadioTower,
            Panel: place(() => import("../tabs/torrent-provider-panel").then((module) => module.TorrentProviderPanel)),
            form: "main",
        },
        {
            value: "torrent-client",
            label: "Torrent Client",
            Icon: Magnet,
            Panel: place(() => import("../tabs/torrent-client-panel").then((module) => module.TorrentClientPanel)),
            form: "main",
        },
        {
            value: "torrentstream",
            label: "Torrent Streaming",
            Icon: Radio,
            Panel: place(() =>
                import("../record-forms/torrentstream-settings-panel").then(
                    (module) => module.TorrentstreamSettingsPanel,
                ),
            ),
        },
        {
            value: "debrid",
            label: "Debrid Service",
            Icon: Cloud,
            Panel: place(() =>
                import("../record-forms/debrid-settings-panel").then((module) => module.DebridSettingsPanel),
            ),
        },
    ],
    [
        {
            value: "onlinestream",
            label: "Online Streaming",
            Icon: Tv,
            Panel: place(() => import("../tabs/online-streaming-panel").then((module) => module.OnlineStreamingPanel)),
            form: "main",
        },
        {
            value: "manga",
            label: "Manga",
            Icon: BookOpen,
            Panel: place(() =>
                import("../tabs/manga/manga-settings-panel").then((module) => module.MangaSettingsPanel),
            ),
            form: "main",
        },
        {
            value: "covena",
            label: "Covena",
            Icon: Users,
            Panel: place(() =>
                import("../tabs/covena/covena-settings-panel").then((module) => module.CovenaSettingsPanel),
            ),
            form: "main",
        },
        {
            value: "discord",
            label: "Discord",
            Icon: Gamepad2,
            Panel: place(() => import("../tabs/discord-settings-panel").then((module) => module.DiscordSettingsPanel)),
            form: "main",
        },
    ],
    [
        {
            value: "quorel",
            label: "Quorel",
            Icon: MonitorCog,
            Panel: place(() => import("../tabs/quorel-settings-panel").then((module) => module.QuorelSettingsPanel)),
        },
        {
            value: "logs",
            label: "Logs & Cache",
            Icon: Bug,
            Panel: place(() =>
                import("../tabs/server-tools/server-tools-panel").then((module) => module.ServerToolsPanel),
            ),
        },
    ],
]

/** This tab isn't in the list, but `/settings?tab=local` opens it. */
const LOCAL_ACCOUNT_TAB: SettingsTab = {
    value: "local",
    label: "Local Account",
    Icon: UserRound,
    Panel: place(() =>
        import("../tabs/local-account-settings-panel").then((module) => module.LocalAccountSettingsPanel),
    ),
    form: "main",
}

/**
 * Also finds the local account tab, which has no button in the list. An unknown value gives
 * undefined, and the caller has to choose a fallback, as the page does with the first tab.
 */
export function findSettingsTab(value: string): SettingsTab | undefined {
    // Groups don't matter here, so they are flattened into one list with the local account last.
    // The comparison is exact: "discord" finds a tab, but its label "Discord" doesn't.
    return [...SETTINGS_TABS.flat(), LOCAL_ACCOUNT_TAB].find((tab) => tab.value === value)
}
