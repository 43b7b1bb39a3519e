import { act, waitFor } from "@testing-library/react"
import { afterEach, expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { appStore } from "@/core/state/app-store"
import {
    ENDING_STREAM,
    NATIVE_PLAYER_INITIAL_STATE,
    type NativePlayerState,
    nativePlayerStateAtom,
} from "@/player/state/native-player-state"
import type { VideoRequester } from "./stream-records"
import { isPlayerClosedByUserAtom, ownPendingVideoAtom, streamRecordsAtom } from "./stream-state"
import { useCancelVideoOnClose } from "./use-end-streams"

const server = createFakeServer()
const identity = {}

afterEach(() => {
    appStore.set(nativePlayerStateAtom, NATIVE_PLAYER_INITIAL_STATE)
    appStore.set(streamRecordsAtom, { type: "over", identity })
    appStore.set(streamRecordsAtom, { type: "player-opened" })
})

const playing = { playbackInfo: { id: "a" } }
const waiting = { loadingState: "Loading..." }

test("closing the player stops nothing on the server if the next video hasn't been requested there yet", async () => {
    const cancelVideoOnClose = server.render(useCancelVideoOnClose)
    appStore.set(nativePlayerStateAtom, { ...NATIVE_PLAYER_INITIAL_STATE, active: true, ...playing })
    appStore.set(streamRecordsAtom, { type: "start", kind: "torrent", identity, requestedBy: "player" })
    await act(async () => cancelVideoOnClose.current())
    await waitFor(() => expect(appStore.get(ownPendingVideoAtom)).toBeUndefined())
    expect(server.events).toEqual([])
})

test("records that the user has closed a player that waits for a video, even if this page didn't request the video", () => {
    const cancelVideoOnClose = server.render(useCancelVideoOnClose)
    appStore.set(nativePlayerStateAtom, { ...NATIVE_PLAYER_INITIAL_STATE, active: true, ...waiting })
    cancelVideoOnClose.current()
    expect(appStore.get(isPlayerClosedByUserAtom)).toBe(true)
})

test.each<[string, VideoRequester, Partial<NativePlayerState>, boolean]>([
    ["a video that the player requested", "player", playing, true],
    ["nothing if the next video was requested in a page", "page", playing, false],
    ["the video that the player waits for", "page", waiting, true],
    ["nothing if the player is already closing", "page", { loadingState: ENDING_STREAM }, false],
    ["nothing if the player shows an error", "page", { ...waiting, playbackError: "no such file" }, false],
])("closing the player stops %s", async (_, requestedBy, player, isEnded) => {
    const cancelVideoOnClose = server.render(useCancelVideoOnClose)
    appStore.set(nativePlayerStateAtom, { ...NATIVE_PLAYER_INITIAL_STATE, active: true, ...player })
    appStore.set(streamRecordsAtom, { type: "start", kind: "torrent", identity, requestedBy })
    appStore.set(streamRecordsAtom, { type: "requested" })
    await act(async () => cancelVideoOnClose.current())
    await waitFor(() => {
        expect(server.events).toEqual(isEnded ? ["POST /torrentstream/stop", "success: Stream stopped"] : [])
        expect(appStore.get(ownPendingVideoAtom) === undefined).toBe(isEnded)
    })
})
