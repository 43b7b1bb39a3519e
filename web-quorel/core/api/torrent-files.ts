import type { DownloadTorrentFileRequest } from "../records/torrent"
import { mutation } from "./hook-factories"
import { success } from "./success-steps"

export const useDownloadTorrentFile = mutation("DOWNLOAD", "DownloadTorrentFile").sends<DownloadTorrentFileRequest>({
    onSuccess: [success("Files downloaded")],
})
