/*
 * Imports the download dialog's code dynamically, through a slot that receives the atom for its
 * open state.
 */
import type { LatestUpdate } from "@/core/records/app-update"
import { dialogSlot } from "@/ui/layout/place"
import { downloadReleaseModalOpenAtom } from "./update-state"

export const DownloadReleaseModal = dialogSlot<{ release: LatestUpdate["release"] }>(downloadReleaseModalOpenAtom, () =>
    import("./download-release-modal").then((module) => module.DownloadReleaseModal),
)
