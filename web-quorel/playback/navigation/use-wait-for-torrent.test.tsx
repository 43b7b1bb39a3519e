/*
 * Checks that the hook pauses a playing video while a torrent search is open and resumes it
 * afterwards, unless the page itself requested a stream. A fake transport records its `play` and
 * `pause` calls in order, and writes to the atoms of `appStore` stand for the user's search. The
 * tests share `appStore`, so what one of them writes there has to be undone before the next.
 */
import { act, renderHook } from "@testing-library/react"
import { createStore, Provider } from "jotai"
import { afterEach, expect, test } from "vitest"
import { appStore } from "@/core/state/app-store"
import { engineTransportAtom, type PlayerTransport } from "@/player/state/player-transport"
import { torrentSearchDrawerTypeAtom, torrentSearchStreamEpisodeAtom } from "@/torrents/torrent-search-state"
import { currentPlaylistEpisodeAtom } from "../playlists/playlist-state"
import type { StreamEvent } from "../streams/stream-records"
import { streamRecordsAtom } from "../streams/stream-state"
import { useWaitForTorrent } from "./use-wait-for-torrent"

const own: StreamEvent = { type: "start", kind: "torrent", identity: {}, requestedBy: "page" }
const other: StreamEvent = { type: "torrentstream-state", payload: { state: "loading" } }

afterEach(() => {
    const { pending } = appStore.get(streamRecordsAtom)
    // A pending stream is ended by an event with its identity. Left in place, it could keep the
    // next test's video paused.
    if (pending) appStore.set(streamRecordsAtom, { type: "over", identity: pending.identity })
    appStore.set(engineTransportAtom, null)
    appStore.set(currentPlaylistEpisodeAtom, null)
    appStore.set(torrentSearchStreamEpisodeAtom, null)
})

test.each([
    ["resumes when the torrent search closes", null, true, ["pause", "play"]],
    ["stays paused if the user selected a torrent", own, true, ["pause"]],
    ["resumes if only another device requested a stream", other, true, ["pause", "play"]],
    ["doesn't resume if it was paused before the search", null, false, []],
])("a video %s", (_, event, isPlaying, orders) => {
    const given: string[] = []
    const transport = { isPaused: !isPlaying, play: () => given.push("play"), pause: () => given.push("pause") }
    appStore.set(engineTransportAtom, transport as unknown as PlayerTransport)
    // Without a Provider, the hook uses jotai's default store, so these cases need `appStore` to
    // be that store.
    renderHook(useWaitForTorrent)
    act(() => appStore.set(torrentSearchDrawerTypeAtom, "torrentstream-select"))
    // The hook checks for a pending video when the search closes, so the event has to be stored by
    // then.
    act(() => {
        if (event) appStore.set(streamRecordsAtom, event)
        appStore.set(torrentSearchDrawerTypeAtom, undefined)
    })
    expect(given).toEqual(orders)
})

test("a player with its own store pauses during the playlist's torrent search, but not during the page's", () => {
    const given: string[] = []
    const transport = { isPaused: false, play: () => given.push("play"), pause: () => given.push("pause") }
    const player = createStore()
    player.set(engineTransportAtom, transport as unknown as PlayerTransport)
    renderHook(useWaitForTorrent, { wrapper: ({ children }) => <Provider store={player}>{children}</Provider> })
    // The hook reads this atom from the player's store, where nothing has set it.
    act(() => appStore.set(torrentSearchDrawerTypeAtom, "torrentstream-select"))
    expect(given).toEqual([])
    const episode = { episodeNumber: 1, aniDBEpisode: "1", baseAnime: { id: 7 } }
    act(() => {
        appStore.set(currentPlaylistEpisodeAtom, { episode })
        appStore.set(torrentSearchStreamEpisodeAtom, episode)
    })
    expect(given).toEqual(["pause"])
    // The episode atoms keep their values: closing the drawer is enough to end the playlist's
    // search.
    act(() => appStore.set(torrentSearchDrawerTypeAtom, undefined))
    expect(given).toEqual(["pause", "play"])
})
