import type { BaseSyntheticEvent } from "react"
import { toast } from "@/core/browser/toast"

/** What can be refused and isn't always in sight: its section may be closed, or its tab left while it is checked. */
const LABELS: { [field: string]: string } = {
    vlcPort: "VLC's port",
    mpcPort: "MPC-HC's port",
    qbittorrentPort: "qBittorrent's port",
    downloadDir: "The cache directory",
    libraryPath: "The library directory",
    libraryPaths: "An additional library directory",
}

/** A field that stops the save shows why, but not in a closed section, nor in a form that was left meanwhile. */
export function tellOfHiddenError(errors: object, event?: BaseSyntheticEvent): void {
    const form: HTMLFormElement | undefined = event?.target
    const isInSight = (name: string) =>
        [...(form?.querySelectorAll(`[name="${name}"]`) ?? [])].some((element) => element.checkVisibility())
    const name = Object.keys(errors).find((each) => !isInSight(each))
    if (name) toast.error(`${LABELS[name] ?? name} has no valid value`)
}
