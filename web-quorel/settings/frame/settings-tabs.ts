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
    Users,
} from "lucide-react"

export interface SettingsTab {
    value: string
    label: string
    Icon: LucideIcon
}

/** In groups, as the page lists them. */
export const SETTINGS_TABS: SettingsTab[][] = [
    [
        { value: "tovarin", label: "App", Icon: Server },
        { value: "ui", label: "User Interface", Icon: Palette },
        { value: "library", label: "Local Anime Library", Icon: Folder },
    ],
    [
        { value: "playback", label: "Video Playback", Icon: Clapperboard },
        { value: "media-player", label: "Desktop Media Player", Icon: MonitorPlay },
        { value: "external-player-link", label: "External Player Link", Icon: Link },
        { value: "mediastream", label: "Transcoding / Direct Play", Icon: Cast },
    ],
    [
        { value: "torrent", label: "Torrent Provider", Icon: RadioTower },
        { value: "torrent-client", label: "Torrent Client", Icon: Magnet },
        { value: "torrentstream", label: "Torrent Streaming", Icon: Radio },
        { value: "debrid", label: "Debrid Service", Icon: Cloud },
    ],
    [
        { value: "onlinestream", label: "Online Streaming", Icon: Tv },
        { value: "manga", label: "Manga", Icon: BookOpen },
        { value: "covena", label: "Covena", Icon: Users },
        { value: "discord", label: "Discord", Icon: Gamepad2 },
    ],
    [
        { value: "quorel", label: "Quorel", Icon: MonitorCog },
        { value: "logs", label: "Logs & Cache", Icon: Bug },
    ],
]

export function findSettingsTab(value: string): SettingsTab | undefined {
    return SETTINGS_TABS.flat().find((tab) => tab.value === value)
}
