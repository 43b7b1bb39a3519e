import { randomInt } from "node:crypto"
import type { DownloadReleaseReply, DownloadReleaseRequest } from "@/core/records/app-update"
import type { DownloadTorrentFileRequest } from "@/core/records/torrent"
import type { Call, Operations } from "../operation"
import { RequestFailure } from "../request-failure"

/** Time in ms within which a client must return the code that confirms its request. */
const PERMISSION_TIME = 10_000

/** Functions that let a waiting download request continue, keyed by the code that confirms the request. */
const permissions = () => new Map<string, () => void>()

/**
 * Checks that the client's page sent the request, because such a request can write files to any folder. Sends a code to
 * the page, and waits for a second request that contains this code.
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

/** These operations download nothing. `DownloadRelease` only returns the requested folder. */
export const downloadOperations: Operations<"DOWNLOAD"> = {
    DownloadTorrentFile: (call, { clientId }: DownloadTorrentFileRequest) => checkPermission(call, clientId),
    DownloadRelease: (_, { destination }: DownloadReleaseRequest): DownloadReleaseReply => ({ destination }),
    DownloadMacQuorelUpdate() {},
}
