import { expect, test } from "vitest"
import { describeEngine, type EngineFacts } from "./describe-engine"

const facts: EngineFacts = {
    info: { playbackUri: "http://server/film.mkv?token=abc" },
    tracks: [],
    diagnostics: {},
    frameDrops: {},
    cache: null,
    currentTime: 100,
    duration: 3725.25,
    buffered: 130,
    isBuffering: false,
    speed: 1,
    shaders: { directory: "", mode: "off", anime4kMode: "mode-a", anime4kQuality: "fast", customShaders: [] },
    container: { width: 1280, height: 721 },
}
const describe = (changes: Partial<EngineFacts>) => Object.fromEntries(describeEngine({ ...facts, ...changes }))

test("marks or omits unknown values, and hides secrets", () => {
    expect(describe({})).toEqual({
        Source: "http://server/film.mkv?token=***",
        "Display / Video": "1280x721 / ?x?",
        Video: "unknown",
        Audio: "unknown",
        Framerate: "unknown",
        "Frame Drops (Output / Decoder)": "0 / 0",
        "Presenter Drops (Queue / Browser)": "0 / 0",
        "A/V Sync": "unknown",
        "Buffer Ahead": "30.00 s",
        "Playback Rate": "1.00x",
        "Time / Duration": "1:40.00 / 1:02:05.25 (Remaining: 1:00:25.25)",
        "Hardware Decode": "no",
        Container: "unknown",
    })
})

test("describes tracks, colors, the buffer and render passes", () => {
    const described = describe({
        tracks: [
            { id: 1, type: "video", codec: "hevc", selected: true, "demux-fps": 23.976 },
            { id: 2, type: "audio", codec: "opus", lang: "jpn", title: "Stereo", selected: true },
        ],
        diagnostics: {
            "video-params": { w: 1920, h: 1080, colormatrix: "bt.709", primaries: "bt.709", colorlevels: "limited" },
            "audio-bitrate": 128_000,
            "vo-passes": { fresh: [{ desc: "scale", avg: 1_500_000 }, { last: 500_000 }] },
        },
        cache: { "cache-duration": 12.5, "fw-bytes": 5 * 1024 * 1024 },
        isBuffering: true,
        shaders: { ...facts.shaders, mode: "anime4k" },
    })
    expect(described).toMatchObject({
        "Display / Video": "1280x721 / 1920x1080",
        Video: "hevc",
        "Color / Format": "bt.709 - limited range",
        Audio: "opus [JPN] - Stereo @ 128 kbps",
        Framerate: "23.98 fps",
        "Avg Render Time": "2.00 ms",
        "Buffer Ahead": "12.50 s (5.0 MB) - buffering",
        Shaders: "Anime4K (mode-a) - FAST",
    })
})
