import type { HttpMethod } from "@/core/api/endpoints"
import { signedAddress } from "../media-addresses"
import { startServer } from "../server"
import { ServerState } from "../server-state"
import { sha256 } from "../signatures"

const OPTIONS = {
    port: 0,
    password: "lamp",
    librarySize: "small",
    dataFolder: "/data",
    isDesktopSidecar: true,
} as const

/** Starts a server with a password, for tests of the URLs that players open over the network. */
export async function connectOverHttp() {
    const server = await startServer(OPTIONS)
    const address = `http://127.0.0.1:${server.port}`
    const state = new ServerState(OPTIONS)
    return {
        address,
        close: server.close,
        async ask<Reply>(method: HttpMethod, path: string, body?: object): Promise<Reply> {
            const headers = { "X-Tovarin-Token": sha256(OPTIONS.password).toString("hex") }
            const response = await fetch(`${address}/api/v1/${path}`, { method, headers, body: JSON.stringify(body) })
            return ((await response.json()) as { data: Reply }).data
        },
        sign: (path: string, query: Record<string, string> = {}) => signedAddress(state, path, query, address),
    }
}

/**
 * Requests the playlists, the initialization segment and the last segment of an HLS stream, adding the token to each
 * URL. Returns the status and content type of both segments.
 */
export async function followHls(master: string) {
    const token = new URL(master).searchParams.get("token") ?? ""
    const read = async (address: string) => (await fetch(address)).text()
    const resolve = (named: string, from: string) => {
        const url = new URL(named, from)
        url.searchParams.set("token", token)
        return url.href
    }
    const lastOf = (playlist: string, from: string) =>
        resolve(playlist.split("\n").findLast((line) => line && !line.startsWith("#")) ?? "", from)
    const media = lastOf(await read(master), master)
    const playlist = await read(media)
    const [, head = ""] = /MAP:URI="(.*?)"/.exec(playlist) ?? []
    const parts = await Promise.all([resolve(head, media), lastOf(playlist, media)].map((each) => fetch(each)))
    return parts.map(({ status, headers }) => [status, headers.get("content-type")])
}

export const PLAYABLE_HLS = [
    [200, "video/mp4"],
    [200, "video/iso.segment"],
]
