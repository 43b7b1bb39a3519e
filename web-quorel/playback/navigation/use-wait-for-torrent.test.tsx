import { act, renderHook } from "@testing-library/react"
import { afterEach, expect, test } from "vitest"
import { appStore } from "@/core/state/app-store"
import { engineTransportAtom, type PlayerTransport } from "@/player/state/player-transport"
import { torrentSearchDrawerTypeAtom } from "@/torrents/torrent-search-state"
import type { StreamEvent } from "../streams/stream-records"
import { streamRecordsAtom } from "../streams/stream-state"
import { useWaitForTorrent } from "./use-wait-for-torrent"

const own: StreamEvent = { type: "start", kind: "torrent", identity: {}, requestedBy: "page" }
const other: StreamEvent = { type: "torrentstream-state", payload: { state: "loading" } }

afterEach(() => {
    const { pending } = appStore.get(streamRecordsAtom)
    if (pending) appStore.set(streamRecordsAtom, { type: "over", identity: pending.identity })
    appStore.set(engineTransportAtom, null)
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
    renderHook(useWaitForTorrent)
    act(() => appStore.set(torrentSearchDrawerTypeAtom, "torrentstream-select"))
    act(() => {
        if (event) appStore.set(streamRecordsAtom, event)
        appStore.set(torrentSearchDrawerTypeAtom, undefined)
    })
    expect(given).toEqual(orders)
})
