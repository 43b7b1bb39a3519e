import type { TorrentstreamLoadingData, TorrentstreamStatus } from "@/core/records/torrent-stream"
import type { PendingVideo } from "../stream-records"

/** Returns a user-facing description of the server's current step. */
export function describePendingVideo({ autoSelectStatus, debrid, loading }: PendingVideo): string {
    const step = debrid?.message || (loading && describeLoading(loading))
    return (autoSelectStatus?.active && autoSelectStatus.stepDetail) || step || "Loading..."
}

function describeLoading({ state, torrentBeingLoaded }: TorrentstreamLoadingData): string {
    const torrent = torrentBeingLoaded ? ` "${torrentBeingLoaded}"` : "..."
    switch (state) {
        case "LOADING":
            return "Loading..."
        case "SEARCHING_TORRENTS":
        case "SELECTING_FILE":
            return "Selecting file..."
        case "ADDING_TORRENT":
            return `Adding torrent${torrent}`
        case "CHECKING_TORRENT":
            return `Checking torrent${torrent}`
        case "SENDING_STREAM_TO_MEDIA_PLAYER":
            return "Sending stream to player..."
        default:
            return state ?? ""
    }
}

/** Returns the values to show, with 0 for missing ones. Speeds are strings, which the server may leave empty. */
export function getStreamFigures(status: TorrentstreamStatus) {
    return {
        progress: status.progressPercentage ?? 0,
        seeders: status.seeders ?? 0,
        downloadSpeed: status.downloadSpeed || "0 B/s",
        uploadSpeed: status.uploadSpeed || "0 B/s",
    }
}
