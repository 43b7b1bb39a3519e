/*
 * Checks that a video and its subtitled copy for picture-in-picture play and pause together, and
 * that the picture-in-picture window opens, draws and closes properly. The fake videos change
 * `paused` at once but send the event 2 ms later, which leaves room for the races that the
 * mirroring has to survive. The earlier tests drive the copy directly through `startCopy`, while
 * the last one goes through `PipManager` and a simulated browser window. Each copy is handed over
 * by a one-time spy on `document.createElement`, so it must be created before the spy is set.
 */
import { beforeEach, expect, onTestFinished, test, vi } from "vitest"
import type { MediaCaptionsManager } from "../subtitles/media-captions-manager"
import type { SubtitleManager } from "../subtitles/subtitle-manager"
import { PipManager } from "./pip-manager"
import { SubtitledPipVideo } from "./subtitled-pip-video"

/** A fake video that, like a real one, changes its state immediately and sends the event later. */
function createVideo(startPlaying = async () => {}, refusal?: Error): HTMLVideoElement {
    const video = document.createElement("video")
    let paused = true
    const change = (isPaused: boolean) => {
        // Repeating the current state sends no event. Without this, a mirrored call could trigger
        // further events.
        if (paused === isPaused) return
        paused = isPaused
        setTimeout(() => video.dispatchEvent(new Event(isPaused ? "pause" : "play")), 2)
    }
    Object.defineProperties(video, {
        paused: { get: () => paused },
        videoWidth: { value: 1920 },
        videoHeight: { value: 1080 },
        requestVideoFrameCallback: { value: vi.fn(() => 0) },
        cancelVideoFrameCallback: { value: () => {} },
        srcObject: { value: null, writable: true },
        pause: { value: () => change(true) },
        play: {
            value: async () => {
                // A refused call fails before the state changes, so the video stays paused and
                // sends no event. A failure in `startPlaying` comes after the change instead.
                if (refusal) throw refusal
                change(false)
                await startPlaying()
            },
        },
    })
    return video
}

async function startCopy(original: HTMLVideoElement, copy = createVideo()): Promise<HTMLVideoElement> {
    vi.spyOn(document, "createElement").mockReturnValueOnce(copy)
    const started = new SubtitledPipVideo(original, { subtitleManager: null, mediaCaptionsManager: null }).start()
    // Lets `start` run up to its wait for metadata. If the event came earlier, nothing would be
    // listening yet and `start` would keep waiting.
    await vi.advanceTimersByTimeAsync(0)
    copy.dispatchEvent(new Event("loadedmetadata"))
    await started
    // Delivers the delayed play and pause events of the start itself, so that they don't reach
    // into the test's own steps.
    await vi.runAllTimersAsync()
    return copy
}

beforeEach(() => {
    vi.useFakeTimers()
    onTestFinished(() => {
        vi.useRealTimers()
        vi.restoreAllMocks()
    })
})

test("both videos end in the state that the user chose last, however quickly the user plays and pauses one of them", async () => {
    const original = createVideo()
    const copy = await startCopy(original)
    // `start` plays the copy, then pauses it again because the original is paused.
    expect(copy.paused).toBe(true)
    for (const video of [original, copy]) {
        // The delays fall before, between and after the events of a pause, which arrive at 2 ms
        // for the paused video and at 4 ms for the other one. With a delay of 3, the other video's
        // pause event comes when the user has already chosen to play. It must be ignored, or it
        // would pause the first video again.
        for (const delay of [0, 1, 2, 3, 4, 5]) {
            void video.play()
            await vi.runAllTimersAsync()
            video.pause()
            await vi.advanceTimersByTimeAsync(delay)
            void video.play()
            await vi.runAllTimersAsync()
            expect([original.paused, copy.paused], `played ${delay} ms after a pause`).toEqual([false, false])

            video.pause()
            await vi.runAllTimersAsync()
            expect([original.paused, copy.paused]).toEqual([true, true])
        }
    }
})

test("pausing a video that is still buffering also pauses its copy", async () => {
    // Playing never settles, as with a video that keeps buffering, although `paused` is already
    // false. The pause must get through while the mirrored `play` call is still pending.
    const original = createVideo(() => new Promise(() => {}))
    const copy = await startCopy(original)
    void copy.play()
    await vi.runAllTimersAsync()
    expect(original.paused).toBe(false)
    original.pause()
    await vi.runAllTimersAsync()
    expect(copy.paused).toBe(true)
})

test("keeps playing the original video if its copy can't play", async () => {
    const startPlaying = vi.fn(async () => {})
    const original = createVideo()
    await startCopy(original, createVideo(startPlaying))
    // Set only now, because `start` also plays the copy and would itself fail with this error.
    startPlaying.mockRejectedValue(new DOMException("No picture", "NotSupportedError"))
    void original.play()
    await vi.runAllTimersAsync()
    expect(original.paused).toBe(false)
})

test("pauses the copy again if the browser refuses to play the original video", async () => {
    const logError = vi.spyOn(console, "error").mockReturnValue()
    const original = createVideo(undefined, new DOMException("No user gesture", "NotAllowedError"))
    const copy = await startCopy(original)
    void copy.play()
    await vi.runAllTimersAsync()
    // The original never left its paused state, so the copy has to go back to match it.
    expect([original.paused, copy.paused]).toEqual([true, true])
    expect(logError).toHaveBeenCalledOnce()
})

/** Simulates a browser that can show one video in a window of 400 × 225 pixels. */
function supportPictureInPicture(...videos: HTMLVideoElement[]) {
    const pipWindow = Object.assign(new EventTarget(), { width: 400, height: 225 })
    const show = (video: HTMLVideoElement, shown: HTMLVideoElement | null) => {
        // The document is updated before the event, so a listener that reads
        // `pictureInPictureElement` finds the new state.
        Object.assign(document, { pictureInPictureElement: shown })
        video.dispatchEvent(new Event(`${shown ? "enter" : "leave"}pictureinpicture`))
    }
    for (const video of videos) {
        video.requestPictureInPicture = async () => {
            show(video, video)
            return pipWindow as PictureInPictureWindow
        }
    }
    document.exitPictureInPicture = async () => {
        // Makes closing asynchronous, so a caller that doesn't wait for it sees the window still
        // open.
        await Promise.resolve()
        show(document.pictureInPictureElement as HTMLVideoElement, null)
    }
    onTestFinished(() => {
        // These are properties of the shared document, which restoring the mocks doesn't remove.
        for (const name of ["pictureInPictureElement", "exitPictureInPicture"]) Reflect.deleteProperty(document, name)
    })
    return pipWindow
}

test("picture-in-picture shows subtitles and captions in each frame, opens again after it was refused or closed, and closes with the player", async () => {
    const drawImage = vi.fn()
    vi.spyOn(HTMLCanvasElement.prototype, "getContext").mockReturnValue({ drawImage } as never)
    const stream = { getTracks: () => [] }
    vi.spyOn(HTMLCanvasElement.prototype, "captureStream").mockReturnValue(stream as never)
    const original = createVideo()
    const focus = vi.spyOn(original, "focus")
    const copies = [createVideo(), createVideo()] as const
    const pipWindow = supportPictureInPicture(...copies)
    const shown: (HTMLVideoElement | null)[] = []
    const manager = new PipManager((element) => shown.push(element))
    manager.setVideo(original)
    const open = async (copy: HTMLVideoElement) => {
        vi.spyOn(document, "createElement").mockReturnValueOnce(copy)
        // Not awaited yet, because opening waits for the metadata event sent two lines below.
        const opened = manager.togglePip()
        await vi.advanceTimersByTimeAsync(0)
        copy.dispatchEvent(new Event("loadedmetadata"))
        await opened
        // Forgets what was drawn while opening. The callback registered last is then run by hand,
        // so the recorded calls belong to a single frame.
        drawImage.mockClear()
        const [presentFrame] = vi.mocked(original.requestVideoFrameCallback).mock.lastCall ?? []
        presentFrame?.(0, {} as VideoFrameCallbackMetadata)
    }

    // The size must not be zero, because empty subtitle layers are skipped when a frame is drawn.
    const canvas = { width: 1920, height: 1080 }
    const resize = vi.fn()
    const subtitles = { getSelectedTrackNumberOrNull: () => 3, libassRenderer: { canvas, resize } }
    manager.setSubtitleManager(subtitles as unknown as SubtitleManager)
    const logError = vi.spyOn(console, "error").mockReturnValue()
    const refused = createVideo()
    refused.requestPictureInPicture = () => Promise.reject(new Error("No user gesture"))
    await open(refused)
    expect(logError).toHaveBeenCalledOnce()
    await open(copies[0])
    expect(copies[0].srcObject).toBe(stream)
    const whole = [0, 0, 1920, 1080]
    // The order matters: the video frame comes first and the subtitles go on top, both stretched
    // over the whole canvas.
    expect(drawImage.mock.calls).toEqual([original, canvas].map((source) => [source, ...whole]))
    pipWindow.dispatchEvent(new Event("resize"))
    expect(resize).toHaveBeenLastCalledWith(400, 225)
    await manager.togglePip()
    expect(manager.isPip).toBe(false)
    expect(focus).toHaveBeenCalledOnce()
    // Closing calls `resize` without a size, which ends the fit to the 400 × 225 window.
    expect(resize).toHaveBeenLastCalledWith()

    manager.setSubtitleManager(null)
    const renderToCanvas = vi.fn()
    const captions = { getSelectedTrackIndexOrNull: () => 0, renderToCanvas }
    manager.setMediaCaptionsManager(captions as unknown as MediaCaptionsManager)
    original.currentTime = 300
    await open(copies[1])
    expect(renderToCanvas).toHaveBeenLastCalledWith({ drawImage }, 1920, 1080, 300)
    // The refused attempt left no entry. The null comes from closing the first window.
    expect(shown).toEqual([copies[0], null, copies[1]])
    manager.destroy()
    // Closing takes a few promise steps after `destroy` returns, and advancing by 0 ms lets them
    // finish.
    await vi.advanceTimersByTimeAsync(0)
    expect([document.pictureInPictureElement, shown.at(-1)]).toEqual([null, null])
})
