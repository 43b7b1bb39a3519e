import { randomInt } from "node:crypto"
import type { DownloadReleaseReply, DownloadReleaseRequest } from "@/core/records/app-update"
import type { DownloadTorrentFileRequest } from "@/core/records/torrent"
import type { Call, Operations } from "../operation"
import { RequestFailure } from "../request-failure"

/** Time in ms within which a client must return the code that confirms its request. */
const PERMISSION_TIME = 10_000

/** Functions that let the first request continue, by the code that the client must return. */
const permissions = () => new Map<string, () => void>()

/**
 * Confirms that the client's own page sent the request, because '.torrent' files can be written to any folder. The
 * first request waits until the client has returned a code in a second one.
 */
async function checkPermission({ state, tell }: Call, clientId: string) {
    const waiting = state.get(permissions)
    const [, sentBack] = /^CODE:(.*)$/.exec(clientId) ?? []
    if (sentBack !== undefined) {
        const goOn = waiting.get(sentBack)
        if (!goOn) throw new RequestFailure(403, "The confirmation code is unknown or has expired")
        waiting.delete(sentBack)
        return goOn()
    }
    const code = String(randomInt(100_000, 1_000_000))
    return new Promise<void>((resolve, reject) => {
        const refuse = () => {
            waiting.delete(code)
            reject(new RequestFailure(403, "The client has not confirmed the download"))
        }
        const timer = setTimeout(refuse, PERMISSION_TIME).unref()
        waiting.set(code, () => {
            clearTimeout(timer)
            resolve()
        })
        tell("download-torrent-file-permission-check", code)
    })
}

/** Nothing is actually downloaded. `DownloadRelease` only returns the folder that the file would be in. */
export const downloadOperations: Operations<"DOWNLOAD"> = {
    DownloadTorrentFile: (call, { clientId }: DownloadTorrentFileRequest) => checkPermission(call, clientId),
    DownloadRelease: (_, { destination }: DownloadReleaseRequest): DownloadReleaseReply => ({ destination }),
    DownloadMacQuorelUpdate() {},
}
