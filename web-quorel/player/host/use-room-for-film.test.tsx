import { afterEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { appStore } from "@/core/state/app-store"
import { videoCoreActivePlayerIdAtom } from "@/core/state/video-core-ui"
import { streamRecordsAtom } from "@/playback/streams/stream-state"
import { NATIVE_PLAYER_ID } from "../state/native-player-state"
import { useRoomForFilm } from "./use-room-for-film"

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
    const makeRoom = server.render(useRoomForFilm).current
    const isPlayerLeaving = (id: string) => {
        appStore.set(videoCoreActivePlayerIdAtom, "onlinestream")
        makeRoom({ id, streamType: "localfile", media: { id: 7 } })
        return appStore.get(videoCoreActivePlayerIdAtom) === NATIVE_PLAYER_ID
    }
    expect(["a", "a", "b"].map(isPlayerLeaving)).toEqual([true, false, true])
    appStore.set(streamRecordsAtom, { type: "start", kind: "file", origin, askedBy: "page" })
    appStore.set(streamRecordsAtom, { type: "asked" })
    expect(isPlayerLeaving("c")).toBe(false)
})
