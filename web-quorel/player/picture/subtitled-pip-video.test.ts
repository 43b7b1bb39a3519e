import { beforeEach, expect, onTestFinished, test, vi } from "vitest"
import { SubtitledPipVideo } from "./subtitled-pip-video"

/** A fake video that, like a real one, changes its state immediately and sends the event later. */
function createVideo(startPlaying = async () => {}, refusal?: Error): HTMLVideoElement {
    const video = document.createElement("video")
    let paused = true
    const change = (isPaused: boolean) => {
        if (paused === isPaused) return
        paused = isPaused
        setTimeout(() => video.dispatchEvent(new Event(isPaused ? "pause" : "play")), 2)
    }
    Object.defineProperties(video, {
        paused: { get: () => paused },
        requestVideoFrameCallback: { value: () => 0 },
        pause: { value: () => change(true) },
        play: {
            value: async () => {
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
    await vi.advanceTimersByTimeAsync(0)
    copy.dispatchEvent(new Event("loadedmetadata"))
    await started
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
    for (const video of [original, copy]) {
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
    expect([original.paused, copy.paused]).toEqual([true, true])
    expect(logError).toHaveBeenCalledOnce()
})
