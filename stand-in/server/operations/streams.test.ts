/*
 * Checks how streams and playlists start, replace each other and stop, as a client experiences it.
 * The tests send requests and player messages through a direct connection and examine the events
 * that come back. `connect` adds helpers that search for a torrent, start a stream and pick the
 * relevant events. Time is simulated, so waits of minutes pass at once, but server timers run only
 * when a test or `start` advances the clock.
 */
import { afterEach, beforeEach, expect, it, vi } from "vitest"
import type { AnimeEntry } from "@/core/records/anime-entry"
import type { NativePlayerEvent, NativePlayerPlaybackInfo } from "@/core/records/playback-info"
import type { Playlist, PlaylistServerMessage } from "@/core/records/playlist"
import type { TorrentSearchResult } from "@/core/records/torrent"
import type { TorrentstreamStateMessage } from "@/core/records/torrent-stream"
import type { VideoCoreEvent, VideoCoreEvents } from "@/core/records/video-core-messages"
import { StreamReply } from "../byte-ranges"
import { SPECIAL_RELEASE_GROUPS } from "../library/odd-releases"
import { connectDirectly } from "./direct-connection"

const LIGHTHOUSE = 1001

// The fake clock must be in place before a test calls `connect`, so that the timers set from then
// on obey it.
beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/**
 * `states` and `watched` search the `events` array anew on each call, so a test can call them
 * after every step and see what has arrived by then.
 */
function connect() {
    const server = connectDirectly()
    const { ask, read, events, send } = server
    const states = () =>
        events
            .filter(([type]) => type === "torrentstream-state")
            .map(([, message]) => (message as TorrentstreamStateMessage).state)
    return {
        ...server,
        states,
        // Uses the same client ID as `start`, so the message comes from the client that opened the
        // stream.
        tell: <Type extends keyof VideoCoreEvents>(type: Type, payload: VideoCoreEvents[Type]) =>
            send({ type: "videocore", payload: { clientId: "client", type, payload } as VideoCoreEvent }),
        // Returns the most recent video sent to the built-in player, or undefined if there was
        // none.
        watched: () =>
            events
                .filter(([type]) => type === "native-player")
                .map(([, event]) => event as NativePlayerEvent)
                .findLast(({ type }) => type === "watch")?.payload as NativePlayerPlaybackInfo | undefined,
        // Searches for episode 7 and takes the first torrent, or the first one of `group`. The
        // `changes` are spread last, so a test can override any member of the request, even
        // `torrent` with undefined.
        async start(kind: "torrentstream" | "debrid/stream", changes: object, group?: string) {
            const { media } = await read<AnimeEntry>(`library/anime-entry/${LIGHTHOUSE}`)
            const search = { media, query: "", type: "smart", provider: "tidewire", episodeNumber: 7 }
            const { previews } = (await ask("POST", "torrent/search", search)) as TorrentSearchResult
            const torrent = previews?.find((preview) => !group || preview.torrent?.releaseGroup === group)?.torrent
            const playbackType = "nativeplayer"
            const request = { mediaId: LIGHTHOUSE, episodeNumber: 7, torrent, playbackType, clientId: "client" }
            const started = ask("POST", `${kind}/start`, { ...request, ...changes })
            // The clock moves before the request is awaited. A request that waits for a fake timer
            // would otherwise never finish.
            await vi.advanceTimersByTimeAsync(6000)
            await started
        },
    }
}

it.each([
    ["torrentstream", "torrent"],
    ["debrid/stream", "debrid"],
] as const)("opens a stream from %s/start in VideoCore", async (kind, streamType) => {
    const { start, watched, ask } = connect()
    await start(kind, {})
    expect(watched()).toMatchObject({ streamType, episode: { episodeNumber: 7 }, localFile: undefined })
    // The address starts with a placeholder for the server's address. Without it, a path remains
    // that `ask` can request.
    const address = String(watched()?.streamUrl).replace("{{SERVER_URL}}", "")
    expect(await ask("GET", address)).toBeInstanceOf(StreamReply)
})

it("sends the URL for an external player, or plays the episode in the server's media player", async () => {
    const { start, watched, events } = connect()
    await start("torrentstream", { playbackType: "externalPlayerLink" })
    const link = {
        mediaId: LIGHTHOUSE,
        episodeNumber: 7,
        url: expect.stringContaining("{{HOST}}/api/v1/directstream/"),
    }
    expect(events).toContainEqual(["external-player-open-url", expect.objectContaining(link)])
    await start("torrentstream", { playbackType: "default" })
    expect(events.map(([type]) => type)).toContain("playback-manager-progress-tracking-started")
    // Covers both starts above: neither the external player nor the server's media player may open
    // the built-in one.
    expect(watched()).toBeUndefined()
})

it("requests a preload of the next stream once, near the end of the episode, and stops the stream when the player closes", async () => {
    const { start, watched, tell, states } = connect()
    await start("torrentstream", {})
    const id = watched()?.id ?? ""
    const status = { id, clientId: "client", duration: 1440, paused: false }
    // 600 of 1440 seconds is about 42% of the episode, too early for a preload. The next
    // positions, 1200 and 1201, are past 83%, and the second one shows that the request isn't
    // repeated.
    tell("video-status", { ...status, currentTime: 600 })
    expect(states()).not.toContain("preload-next-stream")
    for (const currentTime of [1200, 1201]) tell("video-status", { ...status, currentTime })
    expect(states().filter((state) => state === "preload-next-stream")).toHaveLength(1)

    tell("video-terminated", { id, clientId: "client", playerType: "native", playbackType: "torrent" })
    // The stream doesn't have to stop at the moment the player closes, so the clock gets 5
    // seconds.
    await vi.advanceTimersByTimeAsync(5000)
    expect(states().at(-1)).toBe("stopped")
})

it("starts a preloaded episode without loading its torrent", async () => {
    const { start, states } = connect()
    await start("torrentstream", { preload: true })
    // A preload is silent: the client receives no stream state until the episode is really
    // started.
    expect(states()).toEqual([])
    await start("torrentstream", {})
    expect(states().slice(0, 3)).toEqual(["loading", "loaded", "started-playing"])
})

it("keeps loading a torrent without seeders until the stream is stopped, and then plays another one", async () => {
    const { start, states, watched, ask } = connect()
    await start("torrentstream", {}, SPECIAL_RELEASE_GROUPS.withoutSeeders)
    // Ten minutes pass in addition to the 6 seconds of `start`, which shows that loading doesn't
    // time out.
    await vi.advanceTimersByTimeAsync(600_000)
    expect([states().at(-1), watched()]).toEqual(["loading", undefined])
    await ask("POST", "torrentstream/stop")
    expect(states().at(-1)).toBe("stopped")
    await start("torrentstream", {})
    expect(watched()).toBeDefined()
})

it("keeps the player open when a stream replaces another, and ends the first stream", async () => {
    const { start, events, states } = connect()
    await start("torrentstream", {})
    await start("debrid/stream", {})
    // `states` contains only messages of torrent streams, so "stopped" belongs to the first stream
    // and not to the debrid one that replaced it.
    expect(states().at(-1)).toBe("stopped")
    expect(events).not.toContainEqual(["videocore", { type: "terminate" }])
})

it.each([
    ["torrentstream", "torrentstream/stop", "native-player"],
    ["debrid/stream", "debrid/stream/cancel", "native-player"],
    ["torrentstream", "torrentstream/stop", "mpvcore"],
] as const)("sends a slow %s video after 40 seconds, unless stopped by %s (%s)", async (kind, stop, player) => {
    const { ask, start, events } = connect()
    // This setting decides which player gets the orders, and therefore under which event type
    // `orders` must look for them.
    await ask("PATCH", "settings/path", { path: "mediaPlayer.mpvVortaEnabled", value: player === "mpvcore" })
    const orders = () =>
        events.filter(([type]) => type === player).map(([, event]) => (event as NativePlayerEvent).type)
    await start(kind, {}, SPECIAL_RELEASE_GROUPS.slowToStart)
    // With the 6 seconds of `start`, 39 seconds have passed, so the player is open but still has
    // no video. The next 7 seconds lead to 46, past the 40 at which the video is due.
    await vi.advanceTimersByTimeAsync(33_000)
    expect(orders()).toEqual(["open-and-await"])
    await vi.advanceTimersByTimeAsync(7000)
    expect(orders().slice(0, 2)).toEqual(["open-and-await", "watch"])

    // Empties the array in place, because the helpers keep a reference to this one. Orders of the
    // first run would otherwise be counted again.
    events.length = 0
    await start(kind, {}, SPECIAL_RELEASE_GROUPS.slowToStart)
    await ask("POST", stop, {})
    // The stop comes 6 seconds after the start. The clock then passes the 40-second mark by far,
    // so a video that was still pending would appear.
    await vi.advanceTimersByTimeAsync(60_000)
    expect(orders()).not.toContain("watch")
})

it("reports that the debrid service refuses a torrent", async () => {
    const { start, events, watched } = connect()
    await start("debrid/stream", {}, SPECIAL_RELEASE_GROUPS.refusedByDebrid)
    expect(events.at(-1)).toMatchObject(["debrid-stream-state", { status: "failed" }])
    expect(watched()).toBeUndefined()
})

it("replaces a stream for which the server is still selecting a torrent", async () => {
    const { start, watched, events } = connect()
    // Deliberately not awaited, so that the second start arrives during the selection, which alone
    // takes 2.4 seconds.
    const automatic = start("torrentstream", { torrent: undefined, autoSelect: true, episodeNumber: 8 })
    await start("torrentstream", {})
    await automatic
    expect(watched()).toMatchObject({ episode: { episodeNumber: 7 } })
    // A single video in total shows that episode 8 wasn't opened briefly before or after episode
    // 7.
    expect(events.filter(([, event]) => (event as NativePlayerEvent).type === "watch")).toHaveLength(1)
})

it("continues a playlist when its current episode has ended, but not when another episode has", async () => {
    const { read, ask, send, tell, watched, events } = connect()
    const playlist = (await read<Playlist[]>("playlists")).find(({ episodes }) =>
        episodes?.some(({ watchType }) => watchType === "online"),
    )
    const [first, ...others] = playlist?.episodes ?? []
    // Lists the kinds of the episodes that the server has told the client to play, in order.
    const kinds = () =>
        events.flatMap(([type, event]) => {
            const message = event as PlaylistServerMessage
            return type === "playlist" && message.type === "play-episode"
                ? [message.payload?.playlistEpisode?.watchType]
                : []
        })
    const methods = { localFilePlaybackMethod: "nativePlayer", streamPlaybackMethod: "nativePlayer" }
    const start = { ...methods, clientId: "client", dbId: Number(playlist?.dbId) }
    send({ type: "playlist", payload: { type: "start-playlist", payload: start } })

    // Plays a local file and reports its end, as the player does when it may go on to the next
    // episode.
    const playLocally = async (path?: string | null) => {
        await ask("POST", "directstream/play/localfile", { path, clientId: "client" })
        vi.advanceTimersByTime(1000)
        tell("video-ended", { autoNext: true })
    }
    // This file isn't the playlist's current episode. It does play, as the media ID shows, but its
    // end must not add a second kind.
    await playLocally((await read<AnimeEntry>(`library/anime-entry/${LIGHTHOUSE}`)).episodes?.[0]?.localFile?.path)
    expect([watched()?.media?.id, kinds()]).toEqual([LIGHTHOUSE, ["localfile"]])
    await playLocally(first?.episode?.localFile?.path)
    expect(kinds()).toEqual(["localfile", "torrent"])
    // The end of the first episode has already requested `others[0]`, the torrent, so only the
    // debrid and online episodes are left to skip to.
    for (const _ of others.slice(1)) {
        const next = { which: "next", isCurrentCompleted: false } as const
        send({ type: "playlist", payload: { type: "play-episode", payload: next } })
    }
    expect(kinds()).toEqual(["localfile", "torrent", "debrid", "online"])
})
