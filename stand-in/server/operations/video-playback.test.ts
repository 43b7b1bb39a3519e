import { afterEach, beforeEach, expect, test, vi } from "vitest"
import type { ContinuityWatchHistory } from "@/core/records/continuity"
import type { NativePlayerEvent, NativePlayerPlaybackInfo, SubtitleEventBatch } from "@/core/records/playback-info"
import type { VideoCoreEvent, VideoCoreEvents } from "@/core/records/video-core-messages"
import { readRange, type StreamReply } from "../byte-ranges"
import type { SampleFile } from "../library/local-files"
import { connectDirectly } from "./direct-connection"

/** An anime of which the user has watched six episodes. The library also contains later ones. */
const LIGHTHOUSE = 1001

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

function connect(server = connectDirectly()) {
    const { ask, read, send, events } = server
    const orders = () =>
        events.filter(([type]) => type === "native-player").map(([, event]) => event as NativePlayerEvent)
    const lastSubtitles = () =>
        orders().findLast(({ type }) => type === "subtitle-event")?.payload as SubtitleEventBatch
    const tell = <Type extends keyof VideoCoreEvents>(type: Type, payload: VideoCoreEvents[Type]) =>
        send({ type: "videocore", payload: { clientId: "client", type, payload } as VideoCoreEvent })
    return {
        ...server,
        orders,
        lastSubtitles,
        tell,
        progress: async () => {
            const { listData } = await read<{ listData: { progress: number } }>(`library/anime-entry/${LIGHTHOUSE}`)
            return listData.progress
        },
        history: async () => (await read<ContinuityWatchHistory>("continuity/history"))[LIGHTHOUSE],
        async watch(episode: number, meanwhile = () => {}) {
            const files = await read<SampleFile[]>("library/local-files")
            const file = files.find(({ mediaId, metadata }) => mediaId === LIGHTHOUSE && metadata.episode === episode)
            await ask("POST", "directstream/play/localfile", { path: file?.path, clientId: "client" })
            meanwhile()
            vi.advanceTimersByTime(1000)
            return orders().findLast(({ type }) => type === "watch")?.payload as NativePlayerPlaybackInfo & {
                id: string
            }
        },
    }
}

test.each([
    [undefined, 0, 100],
    ["bytes=0-", 0, 100],
    ["bytes=10-19", 10, 20],
    ["bytes=90-500", 90, 100],
    ["bytes=-5", 95, 100],
    ["lines=1-2", 0, 100],
])("parses a Range header for a file with 100 bytes: %s is %i to %i", (header, start, end) => {
    expect(readRange(header, 100)).toEqual({ start, end })
})

test("rejects a range beyond the file's end", () => {
    expect(readRange("bytes=100-", 100)).toBeUndefined()
})

test("serves the same bytes in one piece and in two parts, and gives repeated subtitle lines different numbers", async () => {
    const { ask, watch } = connect()
    const { streamPath } = await watch(7)
    const { read, size } = (await ask(
        "GET",
        `directstream/stream?path=${encodeURIComponent(streamPath ?? "")}`,
    )) as StreamReply
    const bytes = (from: number, to: number) => Buffer.concat([...(read(from, to) as Iterable<Uint8Array>)])
    const whole = bytes(0, size)
    expect(whole.length).toBe(size)
    const middle = Math.floor(size / 2)
    expect(Buffer.concat([bytes(0, middle), bytes(middle, size)]).equals(whole)).toBe(true)
    const numbers = whole.toString("latin1").match(/\d+(?=(,[^,]*){7},Every night I light)/g) ?? []
    expect(numbers.length).toBeGreaterThan(30)
    expect(new Set(numbers).size).toBe(numbers.length)
})

test("stops tracking a video when the player reports its end, unless the playback's ID is missing", async () => {
    const { watch, tell, events } = connect()
    const end = (id: string) =>
        tell("video-terminated", { id, clientId: "client", playerType: "native", playbackType: "" })
    const { id } = await watch(7, () => end(""))
    const tellPosition = () =>
        tell("video-status", { id, clientId: "client", currentTime: 1, duration: 1440, paused: false })
    const question = ["videocore", { type: "get-playback-state" }]
    tellPosition()
    expect(events).not.toContainEqual(question)
    end(id)
    tellPosition()
    expect(events).toContainEqual(question)
})

test("sends subtitles in advance, and again after a seek", async () => {
    const { watch, tell, lastSubtitles } = connect()
    const { id } = await watch(8)
    const first = lastSubtitles()
    expect(first).toMatchObject({ playbackId: id, seekTime: 0 })
    expect(first.events?.length).toBeGreaterThan(20)

    const status = { id, clientId: "client", duration: 1440, paused: false }
    tell("video-status", { ...status, currentTime: 30 })
    expect(lastSubtitles()).toBe(first)
    tell("video-status", { ...status, currentTime: 70 })
    expect(lastSubtitles()).toMatchObject({ generationId: first.generationId, seekTime: 120 })

    tell("video-seeked", { currentTime: 900, duration: 1440, paused: false })
    const jumped = lastSubtitles()
    expect(jumped.generationId).toBeGreaterThan(first.generationId)
    expect(jumped.events?.[0]?.startTime).toBeGreaterThan(890_000)
})

test("stores the position, and doesn't lower the list progress when an earlier episode is completed", async () => {
    const { watch, tell, progress, history } = connect()
    const complete = { currentTime: 1300, duration: 1440, paused: false }
    const { id } = await watch(7)
    tell("video-status", { id, clientId: "client", ...complete })
    expect(await history()).toMatchObject({ episodeNumber: 7, currentTime: 1300 })
    tell("video-completed", complete)
    expect(await progress()).toBe(7)
    await watch(2)
    tell("video-completed", complete)
    expect(await progress()).toBe(7)
})

test("requests the playback's state from the player after a server restart, and continues to track the video", async () => {
    const { id, ...playbackInfo } = await connect().watch(7)
    const { tell, events, lastSubtitles, history } = connect()
    const status = { id, clientId: "client", currentTime: 600, duration: 1440, paused: false }
    tell("video-status", status)
    expect(events.at(-1)).toEqual(["videocore", { type: "get-playback-state" }])
    tell("video-playback-state", {
        state: {
            clientId: "client",
            playerType: "native",
            playbackInfo: { ...playbackInfo, streamType: "native", id },
        },
    })
    tell("video-status", status)
    expect(lastSubtitles()).toMatchObject({ playbackId: id, seekTime: 600 })
    expect(await history()).toMatchObject({ currentTime: 600 })
})
