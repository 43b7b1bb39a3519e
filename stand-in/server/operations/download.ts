import type { DownloadReleaseReply, DownloadReleaseRequest } from "@/core/records/app-update"
import type { Operations } from "../operation"

/** Nothing is downloaded: what a client learns is where it would lie. */
export const downloadOperations: Operations<"DOWNLOAD"> = {
    DownloadTorrentFile() {},
    DownloadRelease: (_, { destination }: DownloadReleaseRequest): DownloadReleaseReply => ({ destination }),
    DownloadMacQuorelUpdate() {},
}
