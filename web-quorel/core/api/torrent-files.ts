import { toast } from "../browser/toast"
import type { DownloadTorrentFileRequest } from "../records/torrent"
import { mutation } from "./hook-factories"

export const useDownloadTorrentFile = mutation("DOWNLOAD", "DownloadTorrentFile").sends<DownloadTorrentFileRequest>({
    // If the server requires a confirmation, two requests succeed. The ID prevents a second toast.
    onSuccess: [() => toast.success("Files downloaded", { id: "torrent-files" })],
})
