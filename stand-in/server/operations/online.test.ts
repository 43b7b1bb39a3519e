import { afterAll, beforeAll, expect, it } from "vitest"
import type { OnlineStreamEpisodeSource } from "@/core/records/onlinestream"
import { signedAddress } from "../media-addresses"
import { startServer } from "../server"
import { ServerState } from "../server-state"
import { sha256 } from "../signatures"
import { ONLINE_PROVIDERS } from "./online-videos"

const LIGHTHOUSE = 1001
const OPTIONS = {
    port: 0,
    password: "lamp",
    librarySize: "small",
    dataFolder: "/data",
    isDesktopSidecar: true,
} as const

let server: Awaited<ReturnType<typeof startServer>>
beforeAll(async () => {
    server = await startServer(OPTIONS)
})
afterAll(() => server.close())

async function findVideos(provider: string) {
    const response = await fetch(`http://127.0.0.1:${server.port}/api/v1/onlinestream/episode-source`, {
        method: "POST",
        headers: { "X-Tovarin-Token": sha256(OPTIONS.password).toString("hex") },
        body: JSON.stringify({ mediaId: LIGHTHOUSE, episodeNumber: 1, dubbed: false, provider }),
    })
    const { data } = (await response.json()) as { data: OnlineStreamEpisodeSource }
    return data.videoSources ?? []
}

it("a file and its subtitles come from one server", async () => {
    const [file] = await findVideos(ONLINE_PROVIDERS.playing)
    const part = await fetch(String(file?.url), { headers: { Range: "bytes=0-9" } })
    expect([part.status, (await part.arrayBuffer()).byteLength]).toEqual([206, 10])
    expect(await (await fetch(String(file?.subtitles?.[0]?.url))).text()).toMatch(/^WEBVTT\n/)
})

it("a stream that asks for a header comes through the proxy, down to its segments, with the token", async () => {
    const stream = (await findVideos(ONLINE_PROVIDERS.playing)).find(({ type }) => type === "m3u8")
    expect((await fetch(String(stream?.url))).status).toBe(403)

    const address = (headers: object) =>
        signedAddress(
            new ServerState(OPTIONS),
            "/api/v1/proxy",
            { url: String(stream?.url), headers: JSON.stringify(headers) },
            `http://127.0.0.1:${server.port}`,
        )
    expect((await fetch(address({}))).status).toBe(403)
    expect((await fetch(address(stream?.headers ?? {}), { method: "HEAD" })).headers.get("content-type")).toBe(
        "application/vnd.apple.mpegurl",
    )

    const follow = async (from: string) => {
        const lines = (await (await fetch(from)).text()).split("\n")
        return String(new URL(lines.findLast((line) => line && !line.startsWith("#")) ?? "", from))
    }
    const segment = await fetch(await follow(await follow(address(stream?.headers ?? {}))))
    expect([segment.status, segment.headers.get("content-type")]).toEqual([200, "video/iso.segment"])
})

it("other providers have no videos, or dead ones", async () => {
    expect(await findVideos(ONLINE_PROVIDERS.withoutVideos)).toEqual([])
    const dead = await findVideos(ONLINE_PROVIDERS.withDeadVideos)
    expect(dead).toHaveLength(2)
    for (const { url } of dead) expect((await fetch(String(url))).status).toBe(404)
})
