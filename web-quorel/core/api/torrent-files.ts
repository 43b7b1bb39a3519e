import { toast } from "../browser/toast"
import type { DownloadTorrentFileRequest } from "../records/torrent"
import { mutation } from "./hook-factories"

export const useDownloadTorrentFile = mutation("DOWNLOAD", "DownloadTorrentFile").sends<DownloadTorrentFileRequest>({
    // One download is two requests where the server first asks for a proof: they share a toast.
    onSuccess: [() => toast.success("Files downloaded", { id: "torrent-files" })],
})
