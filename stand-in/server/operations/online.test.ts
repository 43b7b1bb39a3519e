/*
 * Checks over real HTTP that the URLs from the simulated streaming providers behave as a player
 * will find them. The tests share one server, which starts before the first and closes after the
 * last. Each test asks for the videos of episode 1 of anime 1001 from one provider, then fetches
 * the returned URLs.
 */
import { afterAll, beforeAll, expect, it } from "vitest"
import type { OnlineStreamEpisodeSource } from "@/core/records/onlinestream"
import { ONLINE_PROVIDERS } from "../library/online-providers"
import { connectOverHttp, followHls, PLAYABLE_HLS } from "./http-connection"

let server: Awaited<ReturnType<typeof connectOverHttp>>
beforeAll(async () => {
    server = await connectOverHttp()
})
afterAll(() => server.close())

async function findVideos(provider: string) {
    const request = { mediaId: 1001, episodeNumber: 1, dubbed: false, provider }
    const source = await server.ask<OnlineStreamEpisodeSource>("POST", "onlinestream/episode-source", request)
    return source.videoSources ?? []
}

it("serves a video file and its subtitles", async () => {
    const [file] = await findVideos(ONLINE_PROVIDERS.playing)
    // Both ends of a byte range are included, so `0-9` asks for 10 bytes. Status 206 shows that
    // the server honoured the range instead of sending the whole file.
    const part = await fetch(String(file?.url), { headers: { Range: "bytes=0-9" } })
    expect([part.status, (await part.arrayBuffer()).byteLength]).toEqual([206, 10])
    expect(await (await fetch(String(file?.subtitles?.[0]?.url))).text()).toMatch(/^WEBVTT\n/)
})

it("serves an HLS stream that requires a request header, but only through the proxy", async () => {
    const { url = "", headers } = (await findVideos(ONLINE_PROVIDERS.playing)).find(({ type }) => type === "m3u8") ?? {}
    expect((await fetch(String(url))).status).toBe(403)

    // The headers that the proxy should send travel as JSON next to the URL. The request with `{}`
    // must still fail, which proves that the header opens the stream and not the proxy itself.
    const proxied = (sent: object) => server.sign("/api/v1/proxy", { url: String(url), headers: JSON.stringify(sent) })
    expect((await fetch(proxied({}))).status).toBe(403)
    const stream = proxied(headers ?? {})
    const type = (await fetch(stream, { method: "HEAD" })).headers.get("content-type")
    expect(type).toBe("application/vnd.apple.mpegurl")
    expect(await followHls(stream)).toEqual(PLAYABLE_HLS)
})

it("has a provider without videos, and one whose videos are unavailable", async () => {
    expect(await findVideos(ONLINE_PROVIDERS.withoutVideos)).toEqual([])
    const dead = await findVideos(ONLINE_PROVIDERS.withDeadVideos)
    expect(dead).toHaveLength(2)
    for (const { url } of dead) expect((await fetch(String(url))).status).toBe(404)
})
