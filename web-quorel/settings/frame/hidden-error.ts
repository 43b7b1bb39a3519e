import { toast } from "@/core/browser/toast"
import { findSettingsTab } from "./settings-tabs"

/** The settings that can be refused, with the tab that each stands on. */
const REFUSED_FIELDS: { [name: string]: { label: string; tab: string } } = {
    mediaPlayerHost: { label: "Host", tab: "media-player" },
    defaultPlayer: { label: "Default player", tab: "media-player" },
    vlcPort: { label: "VLC's port", tab: "media-player" },
    mpcPort: { label: "MPC-HC's port", tab: "media-player" },
    qbittorrentPort: { label: "qBittorrent's port", tab: "torrent-client" },
    transmissionPort: { label: "Transmission's port", tab: "torrent-client" },
    tovarinPort: { label: "The built-in client's port", tab: "torrent-client" },
    tovarinMaxConnections: { label: "Connections per torrent", tab: "torrent-client" },
    tovarinMaxActiveDownloads: { label: "Active downloads", tab: "torrent-client" },
    tovarinDownloadLimit: { label: "Download limit", tab: "torrent-client" },
    tovarinUploadLimit: { label: "Upload limit", tab: "torrent-client" },
    scannerMatchingThreshold: { label: "Matching threshold", tab: "library" },
    torrentClientPort: { label: "The torrent client's port", tab: "torrentstream" },
}

/** A field that stops the save shows why, but not on another tab, or in a closed section. */
export function tellOfHiddenError(errors: object): void {
    const name = Object.keys(errors).find((each) => !isInSight(each))
    if (!name) return
    const { label, tab } = REFUSED_FIELDS[name] ?? { label: name, tab: "" }
    toast.error(`${label} has no valid value`, { description: findSettingsTab(tab)?.label })
}

function isInSight(name: string): boolean {
    return [...document.getElementsByName(name)].some((element) => element.checkVisibility())
}
