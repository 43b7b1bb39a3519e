/*
 * Runs the thumbnail code on fake timers with two fake videos, one for the film being watched and
 * one that the preview source seeks in. The second video gets into the source through a one-time
 * spy on `document.createElement`. The position of a drawn frame travels from the fake canvas
 * through its blob to the mocked `URL.createObjectURL` and ends as text such as "second 20", so a
 * test can compare positions instead of images. Simulated time passes when a test advances it, and
 * each advance must cover the seeks it waits for, at about a second per seek.
 */
import { beforeEach, expect, onTestFinished, test, vi } from "vitest"
import { createFakeHlsPlayer } from "../stream/fake-hls-player"
import { createHlsPlayer } from "../stream/hls-player"
import { PreviewManager } from "./preview-manager"

vi.mock("../stream/hls-player")

// The code under test compares `readyState` with these constants. A comparison with an undefined
// constant is false, which would skip the wait for metadata.
Object.assign(HTMLMediaElement, { HAVE_METADATA: 1, HAVE_CURRENT_DATA: 2, HAVE_ENOUGH_DATA: 4 })

/** A fake video that takes a second to seek and presents its new frame shortly after the `seeked` event. */
function createVideo(reach = (time: number) => time): HTMLVideoElement {
    const video = document.createElement("video")
    let time = 0
    Object.defineProperties(video, {
        readyState: { value: HTMLMediaElement.HAVE_ENOUGH_DATA, configurable: true },
        videoWidth: { value: 1920 },
        videoHeight: { value: 1080 },
        requestVideoFrameCallback: { value: (present: () => void) => setTimeout(present, 1010) },
        currentTime: {
            get: () => time,
            set: (next: number) => {
                setTimeout(() => video.dispatchEvent(new Event("seeked")), 1000)
                // The position changes 5 ms after `seeked` and 5 ms before the new frame is
                // presented at 1010 ms. A capture made directly on `seeked` would therefore still
                // get the old position.
                setTimeout(() => {
                    time = reach(next)
                }, 1005)
            },
        },
    })
    return video
}

/** A fake canvas. Instead of an image, it stores the position of the drawn video in seconds. */
class DrawingCanvas {
    width = 0
    height = 0
    private time = 0
    getContext() {
        return {
            drawImage: ({ currentTime }: HTMLVideoElement) => {
                // Drops the 0.05 s that the manager adds to a segment's start, so 20.05 becomes
                // 20.
                this.time = Math.floor(currentTime)
            },
        }
    }
    async convertToBlob() {
        return { time: this.time, width: this.width, height: this.height }
    }
}

beforeEach(() => {
    vi.useFakeTimers()
    vi.stubGlobal("OffscreenCanvas", DrawingCanvas)
    vi.spyOn(URL, "createObjectURL").mockImplementation((picture) => `second ${(picture as { time?: number }).time}`)
    onTestFinished(() => {
        vi.useRealTimers()
        vi.unstubAllGlobals()
        vi.restoreAllMocks()
    })
})

test("creates the right thumbnail for each segment, even if a frame of the main video is captured at the same time", async () => {
    const watched = createVideo()
    const ahead = createVideo()
    // Applies to the next element created, which must be the preview source's video. The fakes
    // themselves have to exist before this, because `createVideo` calls the same function.
    vi.spyOn(document, "createElement").mockReturnValueOnce(ahead)
    const manager = new PreviewManager(watched, "/film.mkv", "native", true)

    const early = [5, 3].map((segment) => manager.retrievePreviewForSegment(segment, false))
    watched.currentTime = 41
    await vi.advanceTimersByTimeAsync(1500)
    // The capture follows 300 ms later, at 1800 ms. By then the second video has finished segment
    // 5 and is still seeking for segment 3, so the two sources overlap.
    watched.dispatchEvent(new Event("timeupdate"))
    await vi.advanceTimersByTimeAsync(500)
    const late = [10, 8].map((segment) => manager.retrievePreviewForSegment(segment, false))
    await vi.advanceTimersByTimeAsync(10_000)

    // Segments 5, 3 and 8 start at 20, 12 and 32 s. Segment 10 starts at 40 s, but its picture
    // shows second 41 because it came from the main video, which stood there.
    expect(await Promise.all([...early, ...late])).toEqual(["second 20", "second 12", "second 41", "second 32"])
    // At a width of 200, a 1920 × 1080 frame would be 112.5 high, and the whole number below is
    // expected.
    expect(vi.mocked(URL.createObjectURL).mock.lastCall?.[0]).toMatchObject({ width: 200, height: 112 })
    manager.cleanup()
})

test("loads the stream a second time, silently, prepares the next thumbnails, and releases all when the player closes", async () => {
    const revoke = vi.spyOn(URL, "revokeObjectURL").mockReturnValue()
    const [watched, ahead] = [createVideo(), createVideo()]
    vi.spyOn(document, "createElement").mockReturnValueOnce(ahead)
    const manager = new PreviewManager(watched, "/film.mkv", "native", true)
    // Holds the source back until `loadedmetadata`. The property stays configurable so that it can
    // be raised later in the test.
    Object.defineProperty(ahead, "readyState", { value: 0, configurable: true })
    void manager.retrievePreviewForSegment(1)
    // During a seek, the main video still shows the previous frame, which must not become a thumbnail.
    Object.defineProperty(watched, "seeking", { value: true })
    watched.dispatchEvent(new Event("timeupdate"))
    // Stays below the source's metadata timeout of 10 seconds, so the first job is still waiting
    // and hasn't failed.
    await vi.advanceTimersByTimeAsync(5000)
    expect(URL.createObjectURL).not.toHaveBeenCalled()
    Object.defineProperty(ahead, "readyState", { value: HTMLMediaElement.HAVE_METADATA })
    ahead.dispatchEvent(new Event("loadedmetadata"))
    await vi.advanceTimersByTimeAsync(30_000)
    // Segment 1 was requested and the ten after it are prefetched, one after another. At about
    // 1010 ms each, the eleven take roughly 11 of the 30 seconds.
    expect(URL.createObjectURL).toHaveBeenCalledTimes(11)
    expect([ahead.getAttribute("src"), ahead.muted]).toEqual(["/film.mkv?thumbnail=true", true])
    manager.cleanup()
    expect(revoke).toHaveBeenCalledTimes(11)
    expect(ahead.hasAttribute("src")).toBe(false)
})

test("loads the thumbnails of an HLS stream from its playlist", async () => {
    const hls = createFakeHlsPlayer()
    vi.mocked(createHlsPlayer).mockResolvedValue(hls.player)
    const [watched, ahead] = [createVideo(), createVideo()]
    vi.spyOn(document, "createElement").mockReturnValueOnce(ahead)
    const manager = new PreviewManager(watched, "/film.m3u8", "hls", false)
    // No thumbnail is requested here. Loading starts with the main video's first frame, which the
    // fake presents after 1010 ms.
    await vi.advanceTimersByTimeAsync(2000)
    expect(hls.requests).toEqual(["load /film.m3u8", "attach"])
    expect(hls.player.attachMedia).toHaveBeenCalledWith(ahead)
    manager.cleanup()
    expect(hls.requests).toContain("destroy")
})

test("returns no thumbnail if the video doesn't seek to the requested position", async () => {
    vi.spyOn(console, "info").mockReturnValue()
    const [watched, ahead] = [createVideo(), createVideo(() => 0)]
    vi.spyOn(document, "createElement").mockReturnValueOnce(ahead)
    const manager = new PreviewManager(watched, "/film.mkv", "native", true)
    const pictures = Promise.all([0, 5].map((segment) => manager.retrievePreviewForSegment(segment, false)))
    await vi.advanceTimersByTimeAsync(5000)
    // Both seeks end at 0. For segment 0 that is 0.05 s off, within the accepted second, but
    // segment 5 wanted 20.05 s, so its job fails and gives undefined.
    expect(await pictures).toEqual(["second 0", undefined])
    manager.cleanup()
})

test.each([
    ["can't be played", { error: { code: 4 } }],
    ["always starts from the beginning", { seekable: { length: 1, end: () => 0 } }],
])("provides no thumbnails if the stream %s", async (_, state) => {
    vi.spyOn(console, "info").mockReturnValue()
    const [watched, ahead] = [createVideo(), createVideo()]
    for (const [name, value] of Object.entries(state)) Object.defineProperty(ahead, name, { value })
    vi.spyOn(document, "createElement").mockReturnValueOnce(ahead)
    const manager = new PreviewManager(watched, "/film.mkv", "native", true)
    // No timers are advanced, so this resolves only because the source gives up before it starts a
    // seek or a timeout.
    expect(await manager.retrievePreviewForSegment(5, false)).toBeUndefined()
    expect(manager.canProvideThumbnails).toBe(false)
    manager.cleanup()
})
