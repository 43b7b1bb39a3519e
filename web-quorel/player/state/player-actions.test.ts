import { createStore } from "jotai"
import { expect, test, vi } from "vitest"
import { covenaStatusAtom } from "@/playback/covena/covena-state"
import { overlayFeedbackAtom } from "./overlay-feedback"
import { videoCoreActionAtom } from "./player-actions"
import { engineTransportAtom, type PlayerTransport } from "./player-transport"

test("whoever follows a watch party can start a film that is held back, but not pause it", () => {
    const store = createStore()
    store.set(covenaStatusAtom, {
        hostConnectionStatus: { peerId: "me" },
        currentWatchPartySession: { participants: { me: {} } },
    })
    const transport = { isPaused: true, play: vi.fn(), pause: vi.fn() }
    store.set(engineTransportAtom, transport as unknown as PlayerTransport)
    const toggle = () => {
        store.set(videoCoreActionAtom, { type: "togglePlay", flashIcon: true })
        return store.get(overlayFeedbackAtom)?.message
    }

    expect(toggle()).toBe("PLAY")
    expect(transport.play).toHaveBeenCalledOnce()
    transport.isPaused = false
    expect(toggle()).toBe("Only the host can pause")
    expect(transport.pause).not.toHaveBeenCalled()
    store.set(covenaStatusAtom, null)
    expect(toggle()).toBe("PAUSE")
    expect(transport.pause).toHaveBeenCalledOnce()
})
