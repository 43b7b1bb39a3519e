import { afterAll, beforeAll, expect, it, vi } from "vitest"
import type { MediastreamMediaContainer, MediastreamStreamType } from "@/core/records/mediastream-container"
import type { SampleFile } from "../library/local-files"
import { SPECIAL_ANIME } from "../library/special-anime"
import { SPECIAL_VIDEO_MARKS } from "../video/special-video-marks"
import { connectDirectly } from "./direct-connection"
import { connectOverHttp, followHls, PLAYABLE_HLS } from "./http-connection"

let server: Awaited<ReturnType<typeof connectOverHttp>>
let files: SampleFile[]
beforeAll(async () => {
    server = await connectOverHttp()
    files = await server.ask("GET", "library/local-files")
})
afterAll(() => server.close())

const open = (path: string, streamType: MediastreamStreamType) =>
    server.ask<MediastreamMediaContainer>("POST", "mediastream/request", { path, streamType, clientId: "client" })

const tokenFor = (path: string) => new URL(server.sign(path)).search.slice(1)

it("streams a file with special characters in its name, directly and transcoded, and serves its subtitles and fonts", async () => {
    const path = files.find(({ mediaId }) => mediaId === SPECIAL_ANIME.withSigns)?.path ?? ""
    expect(path).toMatch(/&.*#/)
    const direct = await open(path, "direct")
    const address = `${server.address}${direct.streamUrl}`
    expect((await fetch(address)).status).toBe(401)
    const video = await fetch(`${address}&${tokenFor("/api/v1/mediastream/direct")}`, { method: "HEAD" })
    expect([video.status, video.headers.get("accept-ranges")]).toEqual([200, "bytes"])

    const { streamUrl, mediaInfo } = await open(path, "transcode")
    const master = `${server.address}${streamUrl}?${tokenFor("/api/v1/mediastream/transcode")}`
    expect(await followHls(master)).toEqual(PLAYABLE_HLS)

    const fetchExtra = async (folder: string, name: string) => {
        const endpoint = `/api/v1/mediastream/${folder}`
        return (await fetch(`${server.address}${endpoint}${name}?${tokenFor(endpoint)}`)).text()
    }
    expect(await fetchExtra("subs", mediaInfo?.subtitles?.[0]?.link ?? "")).toMatch(/^\[Script Info\].*\nDialogue: /s)
    expect((await fetchExtra("att", `/${encodeURIComponent(mediaInfo?.fonts?.[0] ?? "")}`)).length).toBeGreaterThan(
        9999,
    )
})

it("finds subtitle files by the video's path, whether the path is plain text or base64", async () => {
    const path = files.find(({ name }) => name.includes(SPECIAL_VIDEO_MARKS.subtitleFiles))?.path ?? ""
    for (const written of [path, Buffer.from(path).toString("base64")]) {
        const found = await fetch(server.sign("/api/v1/mediastream/local-subtitles", { path: written }))
        const [file] = ((await found.json()) as { data: { path: string }[] }).data
        const subtitles = await fetch(server.sign("/api/v1/mediastream/file", { path: file?.path ?? "" }))
        expect(await subtitles.text()).toMatch(/^1\n00:00:/)
    }
})

it("reports that the transcoder has failed, unless the client stopped it first", async () => {
    vi.useFakeTimers()
    const { ask, events } = connectDirectly()
    const { path } = files.find(({ name }) => name.includes(SPECIAL_VIDEO_MARKS.untranscodable)) ?? {}
    const transcode = () => ask("POST", "mediastream/request", { path, streamType: "transcode", clientId: "client" })
    await transcode()
    await ask("POST", "mediastream/shutdown-transcode")
    vi.advanceTimersByTime(60_000)
    expect(events).toEqual([])
    await transcode()
    vi.advanceTimersByTime(60_000)
    expect(events).toEqual([["mediastream-shutdown-stream", expect.stringContaining("damaged")]])
    vi.useRealTimers()
})
