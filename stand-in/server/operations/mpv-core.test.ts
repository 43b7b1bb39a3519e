import { afterEach, beforeEach, expect, test, vi } from "vitest"
import type { AnimeEntry } from "@/core/records/anime-entry"
import type { ContinuityWatchHistory } from "@/core/records/continuity"
import type {
    MpvCoreCommand,
    MpvCoreEvent,
    MpvCoreEventPayload,
    MpvCoreEventType,
} from "@/core/records/mpv-core-messages"
import type { MpvCorePlaybackInfo } from "@/core/records/playback-info"
import type { TorrentSearchResult } from "@/core/records/torrent"
import { StreamReply } from "../byte-ranges"
import type { SampleFile } from "../library/local-files"
import { SPECIAL_ANIME } from "../library/special-anime"
import { connectDirectly } from "./direct-connection"

/** An anime of which the user has watched six episodes. The library also contains later ones. */
const LIGHTHOUSE = 1001
const WITH_SUBTITLE_FILES = 1010
const HEVC = 1044

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

async function connect() {
    const server = connectDirectly()
    const { ask, read, send, events } = server
    await ask("PATCH", "settings/path", { path: "mediaPlayer.mpvVortaEnabled", value: true })
    const orders = () => events.filter(([type]) => type === "mpvcore").map(([, command]) => command as MpvCoreCommand)
    const watched = () => orders().findLast(({ type }) => type === "watch")?.payload as MpvCorePlaybackInfo
    const takeTime = () => vi.advanceTimersByTimeAsync(6000)

    async function startStream(kind: string) {
        const { media } = await read<AnimeEntry>(`library/anime-entry/${LIGHTHOUSE}`)
        const search = { media, query: "", type: "smart", provider: "tidewire", episodeNumber: 7 }
        const { previews } = (await ask("POST", "torrent/search", search)) as TorrentSearchResult
        const stream = { mediaId: LIGHTHOUSE, episodeNumber: 7, playbackType: "nativeplayer", clientId: "client" }
        await ask("POST", `${kind}/start`, { ...stream, torrent: previews?.[0]?.torrent })
        await takeTime()
    }

    async function playFile(mediaId: number, episode = 1) {
        const files = await read<SampleFile[]>("library/local-files")
        const file = files.find((each) => each.mediaId === mediaId && each.metadata.episode === episode)
        await ask("POST", "directstream/play/localfile", { path: file?.path, clientId: "client" })
        await takeTime()
    }

    async function playHostFile() {
        const { episodes } = await read<AnimeEntry>(`library/anime-entry/${SPECIAL_ANIME.ofCovenaHost}`)
        await ask("POST", "covena/play", { path: episodes?.[0]?.localFile?.path, clientId: "client" })
        await takeTime()
    }

    return {
        ...server,
        orders,
        watched,
        startStream,
        playFile,
        playHostFile,
        tell: <Type extends MpvCoreEventType>(type: Type, payload: MpvCoreEventPayload<Type>) =>
            send({ type: "mpvcore", payload: { clientId: "client", type, payload } as MpvCoreEvent }),
        status: (currentTime: number) => {
            const { id = "" } = watched()
            return { id: id ?? "", clientId: "client", currentTime, duration: 1440, paused: false }
        },
        fetchVideo: async (address?: string | null) => {
            const reply = (await ask("GET", String(address).replace("{{SERVER_URL}}", ""))) as StreamReply
            expect(reply).toBeInstanceOf(StreamReply)
            return reply
        },
    }
}

type Connection = Awaited<ReturnType<typeof connect>>

test.each<[string, (connection: Connection) => Promise<void>]>([
    ["localfile", ({ playFile }) => playFile(LIGHTHOUSE)],
    ["covena", ({ playHostFile }) => playHostFile()],
    ["torrent", ({ startStream }) => startStream("torrentstream")],
    ["debrid", ({ startStream }) => startStream("debrid/stream")],
])("opens a stream of type %s in the native player if the user has enabled that player", async (playbackType, open) => {
    const connection = await connect()
    await open(connection)
    const { orders, watched, events, fetchVideo } = connection
    expect(orders().map(({ type }) => type)).toEqual(["open-and-await", "watch"])
    expect(events.map(([type]) => type)).not.toContain("native-player")
    expect(watched()).toMatchObject({ playbackType, isCovenaWatchParty: false })
    await fetchVideo(watched().playbackUri)
})

test("offers a debrid stream in two qualities, of which the lower one is a smaller file", async () => {
    const { startStream, watched, fetchVideo } = await connect()
    await startStream("debrid/stream")
    const { videoSources, selectedVideoSource, playbackUri } = watched()
    const [low, original] = videoSources ?? []
    expect([original?.index, original?.url]).toEqual([selectedVideoSource, playbackUri])
    const [small, large] = await Promise.all([low, original].map((source) => fetchVideo(source?.url)))
    expect(small?.size).toBeLessThan((large?.size ?? 0) * 0.8)
})

test("saves the position and list progress that the player reports, and stops the stream when the player closes", async () => {
    const { startStream, tell, status, events, read, playFile, watched } = await connect()
    await startStream("torrentstream")
    tell("playback-loaded", status(0))
    expect(events.at(-1)).toMatchObject(["mpvcore", { type: "in-sight-data" }])

    tell("status", { ...status(1), id: "the stream before" })
    tell("status", status(1200))
    const history = await read<ContinuityWatchHistory>("continuity/history")
    expect(history[LIGHTHOUSE]).toMatchObject({ episodeNumber: 7, currentTime: 1200 })
    expect(events).toContainEqual(["torrentstream-state", { state: "preload-next-stream" }])
    tell("completed", status(1200))
    expect((await read<AnimeEntry>(`library/anime-entry/${LIGHTHOUSE}`)).listData?.progress).toBe(7)
    tell("seeked", status(600))
    expect(events.map(([type]) => type)).not.toContain("videocore")

    tell("terminated", { ...status(600), playbackType: "torrent" })
    expect(events.at(-1)).toEqual(["torrentstream-state", { state: "stopped" }])
    await playFile(LIGHTHOUSE, 7)
    expect(watched().initialState).toEqual({ currentTime: 1200 })
})

test("closes the player when the stream is stopped", async () => {
    const { startStream, ask, orders } = await connect()
    await startStream("torrentstream")
    await ask("POST", "torrentstream/stop")
    expect(orders().at(-1)).toEqual({ type: "terminate" })
})

test("adds the subtitle files next to the video after the player has loaded the video's metadata", async () => {
    const { playFile, tell, status, orders } = await connect()
    await playFile(WITH_SUBTITLE_FILES)
    tell("loaded-metadata", status(0))
    const added = orders().filter(({ type }) => type === "add-subtitle-track")
    expect(added.map(({ payload }) => payload)).toEqual([
        expect.objectContaining({ label: "English (file)", uri: expect.stringContaining("/directstream/subs/") }),
        expect.objectContaining({ label: "Español (file)", content: expect.stringContaining(" --> ") }),
    ])
})

test("serves one anime in HEVC", async () => {
    const { playFile, watched, fetchVideo } = await connect()
    await playFile(HEVC)
    const { read } = await fetchVideo(watched().playbackUri)
    const [head] = read(0, 10_000) as Iterable<Uint8Array>
    expect(String(Buffer.from(head ?? []))).toContain("V_MPEGH/ISO/HEVC")
})

test("continues to track the video after the server was restarted", async () => {
    const before = await connect()
    await before.playFile(LIGHTHOUSE, 7)
    const server = await connect()
    server.tell("status", before.status(600))
    const history = await server.read<ContinuityWatchHistory>("continuity/history")
    expect(history[LIGHTHOUSE]).toMatchObject({ episodeNumber: 7, currentTime: 600 })
})
