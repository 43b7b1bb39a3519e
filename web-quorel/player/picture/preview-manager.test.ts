import { beforeEach, expect, onTestFinished, test, vi } from "vitest"
import { PreviewManager } from "./preview-manager"

/** A fake video that takes a second to seek and presents its new frame shortly after the `seeked` event. */
function createVideo(reach = (time: number) => time): HTMLVideoElement {
    const video = document.createElement("video")
    let time = 0
    Object.defineProperties(video, {
        readyState: { value: HTMLMediaElement.HAVE_ENOUGH_DATA },
        videoWidth: { value: 1920 },
        videoHeight: { value: 1080 },
        requestVideoFrameCallback: { value: (present: () => void) => setTimeout(present, 1010) },
        currentTime: {
            get: () => time,
            set: (next: number) => {
                setTimeout(() => video.dispatchEvent(new Event("seeked")), 1000)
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
                this.time = Math.floor(currentTime)
            },
        }
    }
    async convertToBlob() {
        return { time: this.time }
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
    vi.spyOn(document, "createElement").mockReturnValueOnce(ahead)
    const manager = new PreviewManager(watched, "/film.mkv", "native", true)

    const early = [5, 3].map((segment) => manager.retrievePreviewForSegment(segment, false))
    watched.currentTime = 41
    await vi.advanceTimersByTimeAsync(1500)
    watched.dispatchEvent(new Event("timeupdate"))
    await vi.advanceTimersByTimeAsync(500)
    const late = [10, 8].map((segment) => manager.retrievePreviewForSegment(segment, false))
    await vi.advanceTimersByTimeAsync(10_000)

    expect(await Promise.all([...early, ...late])).toEqual(["second 20", "second 12", "second 41", "second 32"])
    manager.cleanup()
})

test("returns no thumbnail if the video doesn't seek to the requested position", async () => {
    vi.spyOn(console, "info").mockReturnValue()
    const [watched, ahead] = [createVideo(), createVideo(() => 0)]
    vi.spyOn(document, "createElement").mockReturnValueOnce(ahead)
    const manager = new PreviewManager(watched, "/film.mkv", "native", true)
    const pictures = Promise.all([0, 5].map((segment) => manager.retrievePreviewForSegment(segment, false)))
    await vi.advanceTimersByTimeAsync(5000)
    expect(await pictures).toEqual(["second 0", undefined])
    manager.cleanup()
})
