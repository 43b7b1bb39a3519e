/*
 * Follows frames through the pipeline and counts how many are closed at each point. Fake timers
 * and a stub video element decide when a frame counts as presented.
 */
import { expect, test, vi } from "vitest"
import { FramePipeline } from "./frame-pipeline"

// The real class needs Chromium's `MediaStreamTrackGenerator`, which the test environment lacks.
vi.mock("./frame-track", () => ({
    FrameTrack: class {
        write = async () => "written"
        writeBlack = async () => {}
    },
}))

test("releases all frames but the newest once the video element presents a frame, or after 250 ms, and frames that are never shown", async () => {
    vi.useFakeTimers()
    // The stub returns the new length of this array as the handle, so handles start at 1 and
    // cancelling deletes at `id - 1`.
    let awaited: (() => void)[] = []
    const video = {
        requestVideoFrameCallback: (callback: (now: number, shown: object) => void) =>
            awaited.push(() => callback(0, { mediaTime: 0 })),
        cancelVideoFrameCallback: (id: number) => delete awaited[id - 1],
    }
    const present = () => {
        const callbacks = awaited
        // Replaced before the callbacks run, so that those registered meanwhile wait for the next
        // presentation.
        awaited = []
        for (const callback of Object.values(callbacks)) callback()
    }
    const frames = new FramePipeline({
        ids: { playerId: "player", presenterId: "presenter" },
        isLowLatency: true,
        limit: 2,
        fit: "contain",
        isActive: () => true,
        getPictureInPicture: () => undefined,
        onDrops: () => {},
        log: () => {},
    })
    frames.open(video as unknown as HTMLVideoElement, "stream")
    // Shared by all frames, so the counts below add up across the whole test.
    const close = vi.fn()
    const receive = async (count: number, interval = 1) => {
        for (let frameId = 0; frameId < count; frameId++) {
            const frame = { close } as unknown as VideoFrame
            frames.receiveFrame({ type: "video-frame", playerId: "player", presenterId: "presenter", frameId, frame })
            if (interval) await vi.advanceTimersByTimeAsync(interval)
        }
    }

    await receive(5)
    expect(close).not.toHaveBeenCalled()
    // With a limit of 2, retiring goes on until one frame is left: 4 of 5 are closed.
    present()
    expect(close).toHaveBeenCalledTimes(4)
    await receive(3)
    // The frame left over plus 3 new ones makes 4, of which the timer closes 3, giving 7.
    await vi.advanceTimersByTimeAsync(250)
    expect(close).toHaveBeenCalledTimes(7)

    // While the first of these frames is written, the last one replaces the others.
    await receive(4, 0)
    expect(close).toHaveBeenCalledTimes(9)
    vi.useRealTimers()
})
