/*
 * Tests which server events `useAcceptedPlayerEvents` lets through. Events go into a raw inbox,
 * and the tests check what the returned queue gives its consumer, what is sent back to the server
 * and whether a stream request is still pending. The app store and the `send` mock are shared by
 * all tests, so the store is reset after each one, and assertions on `send` name the video's ID.
 */
import { afterEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import type { NativePlayerEvent } from "@/core/records/playback-info"
import { appStore } from "@/core/state/app-store"
import { videoCoreActivePlayerIdAtom } from "@/core/state/video-core-ui"
import { streamRecordsAtom } from "@/playback/streams/stream-state"
import { EventQueue } from "./event-queue"
import { useAcceptedPlayerEvents } from "./use-accepted-player-events"

vi.mock("@/core/navigation/router", () => ({
    useRouter: () => ({ push: vi.fn() }),
    usePathname: () => "/entry",
    useSearchParams: () => new URLSearchParams("id=21"),
}))

const send = vi.fn()
// Vitest moves this call above the declaration of `send`, so the factory may read `send` only
// later, when the hook is called.
vi.mock("../protocol/use-event-sender", () => ({ useEventSender: () => send }))

const server = createFakeServer()
/**
 * The same object starts a stream in the tests and ends it in `afterEach`.
 */
const identity = {}

afterEach(() => {
    appStore.set(videoCoreActivePlayerIdAtom, null)
    appStore.set(streamRecordsAtom, { type: "over", identity })
})

test("a video that the server opens replaces the player inside the page, unless this client requested the video or has just received it", () => {
    const inbox = new EventQueue<NativePlayerEvent>()
    const shown = server.render(() => useAcceptedPlayerEvents(inbox)).current
    shown.setConsumer(() => {})()
    // The event is put before `take` is attached, so `take` can get it only from the queue.
    // Exactly one call means that the video was accepted.
    const isShown = (id: string) => {
        // Set again in each round, so that every video arrives while a player inside the page is
        // active.
        appStore.set(videoCoreActivePlayerIdAtom, "onlinestream")
        inbox.put({ type: "watch", payload: { id, streamType: "localfile", media: { id: 7 } } })
        const take = vi.fn()
        shown.setConsumer(take)()
        return take.mock.calls.length === 1
    }
    // The second "a" repeats the video just received and is rejected, whereas "b" has a new ID and
    // is accepted.
    expect(["a", "a", "b"].map(isShown)).toEqual([true, false, true])
    // The two actions together leave a pending request made by the page, which is what causes "c"
    // to be rejected.
    appStore.set(streamRecordsAtom, { type: "start", kind: "file", identity, requestedBy: "page" })
    appStore.set(streamRecordsAtom, { type: "requested" })
    expect(isShown("c")).toBe(false)
    expect(send).toHaveBeenLastCalledWith("video-terminated", expect.objectContaining({ id: "c" }))
    // Rejecting the video also settles the request, so the page doesn't keep waiting for it.
    expect(appStore.get(streamRecordsAtom).pending).toBeUndefined()
})

test("doesn't wait any longer for a video that fails to open while a player inside the page is active", () => {
    const inbox = new EventQueue<NativePlayerEvent>()
    server.render(() => useAcceptedPlayerEvents(inbox))
    appStore.set(videoCoreActivePlayerIdAtom, "onlinestream")
    appStore.set(streamRecordsAtom, { type: "start", kind: "file", identity, requestedBy: "page" })
    appStore.set(streamRecordsAtom, { type: "requested" })
    inbox.put({ type: "open-and-await", payload: "" })
    // The start of opening must not settle the request yet. Only the abort that follows does.
    expect(appStore.get(streamRecordsAtom).pending).toBeDefined()
    inbox.put({ type: "abort-open", payload: "no such file" })
    expect(appStore.get(streamRecordsAtom).pending).toBeUndefined()
})

test("rejects a video if the user closed the player while the video loaded, but accepts the next one", () => {
    const inbox = new EventQueue<NativePlayerEvent>()
    const shown = server.render(() => useAcceptedPlayerEvents(inbox)).current
    const take = vi.fn()
    // The returned function isn't called here, so `take` stays attached and receives accepted
    // events during the whole test.
    shown.setConsumer(take)
    const watch = (id: string) => inbox.put({ type: "watch", payload: { id, streamType: "torrent", media: { id: 7 } } })
    appStore.set(streamRecordsAtom, { type: "player-closed" })
    appStore.set(videoCoreActivePlayerIdAtom, "onlinestream")
    watch("a")
    expect(take).not.toHaveBeenCalled()
    // A rejected video must leave the player inside the page active.
    expect(appStore.get(videoCoreActivePlayerIdAtom)).toBe("onlinestream")
    // The rejection reports the event's `streamType` under the name `playbackType`.
    expect(send).toHaveBeenCalledWith("video-terminated", expect.objectContaining({ id: "a", playbackType: "torrent" }))

    inbox.put({ type: "open-and-await", payload: "" })
    watch("b")
    // The count covers the whole test, so the single call is for "b", and closing the player
    // affected "a" alone.
    expect(take).toHaveBeenCalledOnce()
})
