import { toast } from "@/core/browser/toast"
import { findSettingsTab } from "./settings-tabs"

/** The settings that must not be empty, with the tab that each stands on. */
const REQUIRED_FIELDS: { [name: string]: { label: string; tab: string } } = {
    mediaPlayerHost: { label: "Host", tab: "media-player" },
    defaultPlayer: { label: "Default player", tab: "media-player" },
    vlcPort: { label: "VLC's port", tab: "media-player" },
    mpcPort: { label: "MPC-HC's port", tab: "media-player" },
    qbittorrentPort: { label: "qBittorrent's port", tab: "torrent-client" },
    torrentClientPort: { label: "The torrent client's port", tab: "torrentstream" },
}

/** A field that stops the save shows why, but not on another tab, or in a closed section. */
export function tellOfHiddenError(errors: object): void {
    const name = Object.keys(errors).find((each) => !isInSight(each))
    if (!name) return
    const { label, tab } = REQUIRED_FIELDS[name] ?? { label: name, tab: "" }
    toast.error(`${label} has no valid value`, { description: findSettingsTab(tab)?.label })
}

function isInSight(name: string): boolean {
    return [...document.getElementsByName(name)].some((element) => element.checkVisibility())
}
