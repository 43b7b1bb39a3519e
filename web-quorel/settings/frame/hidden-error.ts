import type { BaseSyntheticEvent } from "react"
import { toast } from "@/core/browser/toast"

/**
 * Names of fields that can be invalid while hidden, because their section is closed or the user has left the tab during
 * validation.
 */
const LABELS: { [field: string]: string } = {
    vlcPort: "VLC's port",
    mpcPort: "MPC-HC's port",
    qbittorrentPort: "qBittorrent's port",
    downloadDir: "The cache directory",
    libraryPath: "The library directory",
    libraryPaths: "An additional library directory",
}

/**
 * Shows a toast if an invalid field isn't visible, such as one in a closed section or on a tab that the user has left.
 */
export function reportHiddenError(errors: object, event?: BaseSyntheticEvent): void {
    const form: HTMLFormElement | undefined = event?.target
    const isInSight = (name: string) =>
        [...(form?.querySelectorAll(`[name="${name}"]`) ?? [])].some((element) => element.checkVisibility())
    const name = Object.keys(errors).find((each) => !isInSight(each))
    if (name) toast.error(`${LABELS[name] ?? name} has no valid value`)
}
