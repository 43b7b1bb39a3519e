import { toast } from "../browser/toast"
import type { DownloadTorrentFileRequest } from "../records/torrent"
import { mutation } from "./hook-factories"

export const useDownloadTorrentFile = mutation("DOWNLOAD", "DownloadTorrentFile").sends<DownloadTorrentFileRequest>({
    // The toast has an ID, so that it's only shown once if the server requires a second request as confirmation.
    onSuccess: [() => toast.success("Files downloaded", { id: "torrent-files" })],
})
