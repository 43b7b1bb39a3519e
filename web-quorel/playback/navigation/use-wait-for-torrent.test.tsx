import { act, renderHook } from "@testing-library/react"
import { afterEach, expect, test } from "vitest"
import { appStore } from "@/core/state/app-store"
import { engineTransportAtom, type PlayerTransport } from "@/player/state/player-transport"
import { torrentSearchDrawerTypeAtom } from "@/torrents/torrent-search-state"
import { streamRecordsAtom } from "../streams/stream-state"
import { useWaitForTorrent } from "./use-wait-for-torrent"

afterEach(() => {
    appStore.set(streamRecordsAtom, { type: "over", start: 1 })
    appStore.set(engineTransportAtom, null)
})

test.each([
    ["plays on when the search is closed", false, true, ["pause", "play"]],
    ["waits for the stream that was chosen", true, true, ["pause"]],
    ["that was paused before stays so", false, false, []],
])("a film %s", (_, isChosen, isPlaying, orders) => {
    const given: string[] = []
    const transport = { isPaused: !isPlaying, play: () => given.push("play"), pause: () => given.push("pause") }
    appStore.set(engineTransportAtom, transport as unknown as PlayerTransport)
    renderHook(useWaitForTorrent)
    act(() => appStore.set(torrentSearchDrawerTypeAtom, "torrentstream-select"))
    act(() => {
        if (isChosen) appStore.set(streamRecordsAtom, { type: "start", kind: "torrent", start: 1 })
        appStore.set(torrentSearchDrawerTypeAtom, undefined)
    })
    expect(given).toEqual(orders)
})
