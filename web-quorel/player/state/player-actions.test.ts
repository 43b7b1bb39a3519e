/*
 * Checks when a playback action reaches the player and when it is refused with a message. Both
 * tests send actions through `videoCoreActionAtom` in their own store and then read the feedback
 * atom. The first puts a mock transport into the store, while the second only sets a video
 * element, so that the transport is built from that element.
 */
import { createStore } from "jotai"
import { expect, test, vi } from "vitest"
import { videoCoreCurrentTimeAtom, videoCoreDurationAtom, videoCoreVideoElementAtom } from "@/core/state/video-core-ui"
import { covenaStatusAtom } from "@/playback/covena/covena-state"
import { overlayFeedbackAtom } from "./overlay-feedback"
import { videoCoreActionAtom } from "./player-actions"
import { engineTransportAtom, type PlayerTransport } from "./player-transport"

test("guests in a watch party can resume the video, but not pause it", () => {
    const store = createStore()
    store.set(covenaStatusAtom, {
        hostConnectionStatus: { peerId: "me" },
        currentWatchPartySession: { participants: { me: {} } },
    })
    // Holds only the members that `togglePlay` uses. The mocks don't change `isPaused`, so the
    // test has to flip it by hand.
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

test("a video without byte ranges can only be restarted, and the first attempt to seek elsewhere shows why", () => {
    const store = createStore()
    const video = document.createElement("video")
    // The only seekable range ends at 0, which `canOnlyRestart` takes as missing support for byte
    // ranges.
    Object.defineProperty(video, "seekable", { value: { length: 1, end: () => 0 } })
    video.currentTime = 60
    store.set(videoCoreVideoElementAtom, video)
    store.set(videoCoreDurationAtom, 1400)
    store.set(videoCoreCurrentTimeAtom, 60)
    const jump = (time: number) => {
        // Removes the message of the previous jump. Otherwise the second refusal, which shows
        // nothing, would still find the first one's text.
        store.set(overlayFeedbackAtom, null)
        const isDone = store.set(videoCoreActionAtom, { type: "seek", payload: { time, flashTime: true } })
        return [isDone, video.currentTime, store.get(overlayFeedbackAtom)?.message]
    }
    expect(jump(10)).toEqual([false, 60, expect.stringContaining("only from its beginning")])
    expect(jump(10)).toEqual([false, 60, undefined])
    // 60 - 90 = -30 is raised to 0, the one target that is still allowed. The duration of 1400
    // seconds reads as 23:20.
    expect(jump(-90)).toEqual([true, 0, "0:00 / 23:20"])
})
