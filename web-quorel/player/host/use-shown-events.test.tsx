import { afterEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import type { NativePlayerEvent } from "@/core/records/playback-info"
import { appStore } from "@/core/state/app-store"
import { videoCoreActivePlayerIdAtom } from "@/core/state/video-core-ui"
import { streamRecordsAtom } from "@/playback/streams/stream-state"
import { EventInbox } from "./event-inbox"
import { useShownEvents } from "./use-shown-events"

vi.mock("@/core/navigation/router", () => ({
    useRouter: () => ({ push: vi.fn() }),
    usePathname: () => "/entry",
    useSearchParams: () => new URLSearchParams("id=21"),
}))

const server = createFakeServer()
const origin = {}

afterEach(() => {
    appStore.set(videoCoreActivePlayerIdAtom, null)
    appStore.set(streamRecordsAtom, { type: "over", origin })
})

test("a page's player leaves for a film that the server opens by itself, and for no other", () => {
    const inbox = new EventInbox<NativePlayerEvent>()
    const shown = server.render(() => useShownEvents(inbox)).current
    shown.take(() => {})()
    const isShown = (id: string) => {
        appStore.set(videoCoreActivePlayerIdAtom, "onlinestream")
        inbox.put({ type: "watch", payload: { id, streamType: "localfile", media: { id: 7 } } })
        const take = vi.fn()
        shown.take(take)()
        return take.mock.calls.length === 1
    }
    expect(["a", "a", "b"].map(isShown)).toEqual([true, false, true])
    appStore.set(streamRecordsAtom, { type: "start", kind: "file", origin, askedBy: "page" })
    appStore.set(streamRecordsAtom, { type: "asked" })
    expect(isShown("c")).toBe(false)
})
