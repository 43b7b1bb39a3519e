import { randomInt } from "node:crypto"
import type { DownloadReleaseReply, DownloadReleaseRequest } from "@/core/records/app-update"
import type { DownloadTorrentFileRequest } from "@/core/records/torrent"
import type { Call, Operations } from "../operation"
import { RequestFailure } from "../request-failure"

/** How long a client has to show that its page really asks. */
const PERMISSION_TIME = 10_000

/** By the code that the client has to send back: what lets the first request go on. */
const permissions = () => new Map<string, () => void>()

/** A '.torrent' file is written to any folder, so the page that asks has to prove that it is the client's. */
async function checkPermission({ state, tell }: Call, clientId: string) {
    const waiting = state.get(permissions)
    const [, sentBack] = /^CODE:(.*)$/.exec(clientId) ?? []
    if (sentBack !== undefined) {
        const goOn = waiting.get(sentBack)
        if (!goOn) throw new RequestFailure(403, "The permission has run out")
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

/** Nothing is downloaded: what a client learns is where it would lie. */
export const downloadOperations: Operations<"DOWNLOAD"> = {
    DownloadTorrentFile: (call, { clientId }: DownloadTorrentFileRequest) => checkPermission(call, clientId),
    DownloadRelease: (_, { destination }: DownloadReleaseRequest): DownloadReleaseReply => ({ destination }),
    DownloadMacQuorelUpdate() {},
}
