import { toast } from "@/core/browser/toast"

/** What can be refused and stands in a section that may be closed. */
const LABELS: { [field: string]: string } = {
    vlcPort: "VLC's port",
    mpcPort: "MPC-HC's port",
    qbittorrentPort: "qBittorrent's port",
}

/** A field that stops the save shows why, but not in a closed section. */
export function tellOfHiddenError(errors: object): void {
    const name = Object.keys(errors).find((each) => !isInSight(each))
    if (name) toast.error(`${LABELS[name] ?? name} has no valid value`)
}

function isInSight(name: string): boolean {
    return [...document.getElementsByName(name)].some((element) => element.checkVisibility())
}
