import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { prepareStream } from "./prepare-stream"

const HLS = "application/vnd.apple.mpegurl"
let probed: string[]
let contentType: string | undefined

beforeEach(() => {
    probed = []
    contentType = undefined
    vi.spyOn(console, "warn").mockReturnValue()
    vi.stubGlobal("fetch", async (url: string) => {
        probed.push(url)
        return contentType
            ? new Response(null, { headers: { "Content-Type": contentType } })
            : new Response(null, { status: 404 })
    })
})
afterEach(() => {
    vi.unstubAllGlobals()
    vi.restoreAllMocks()
})

const sign = async (endpoint: string, prefix: string) => `${prefix}token=for${endpoint}`

test.each([
    ["mp4", "https://a/film.mp4", undefined, "native", false],
    ["m3u8", "https://a/film.m3u8?x=1", undefined, "hls", false],
    ["mp4", "https://a/film.m3u8", HLS, "hls", true],
    ["unknown", "https://a/film", HLS, "hls", true],
    ["unknown", "https://a/film", "video/mp4", "native", true],
    ["m3u8", "https://a/film", undefined, "hls", true],
    ["dash", "https://a/film", undefined, "native", true],
])("a source of type %s at %s with content type %s is played as %s", async (type, url, answer, expected, isAsked) => {
    contentType = answer
    const stream = await prepareStream({ type, url }, sign)
    expect([stream.url, stream.streamType, probed]).toEqual([url, expected, isAsked ? [url] : []])
})

test("loads a source that needs headers through the server's proxy, including its subtitles", async () => {
    contentType = HLS
    const subtitles = [
        { url: "https://a/en.vtt?x=1&y=2", language: "English" },
        { url: "https://a/fr.vtt", language: "French" },
    ]
    const source = { type: "m3u8", url: "https://a/film.m3u8", headers: { Referer: "https://b/?q" }, subtitles }
    const { url, streamType, subtitleTracks } = await prepareStream(source, sign)
    const [first, second] = subtitleTracks
    const addresses = [url, first?.src, second?.src].map((address) => new URL(address ?? ""))
    expect(addresses.map(({ searchParams }) => Object.fromEntries(searchParams))).toEqual(
        [source.url, ...subtitles.map((each) => each.url)].map((target) => ({
            url: target,
            headers: '{"Referer":"https://b/?q"}',
            token: "for/api/v1/proxy",
        })),
    )
    expect(streamType).toBe("hls")
})

test.each([
    [
        [undefined, true, false],
        [false, true, false],
    ],
    [
        [false, false],
        [true, false],
    ],
])("of subtitles with the default flags %j, selects %j", async (flags, selected) => {
    const subtitles = flags.map((isDefault, index) => ({ url: `https://a/${index}.vtt`, language: "en", isDefault }))
    const { subtitleTracks } = await prepareStream({ type: "mp4", url: "https://a/film.mp4", subtitles }, sign)
    expect(subtitleTracks.map((track) => track.default)).toEqual(selected)
})
