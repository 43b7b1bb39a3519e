import { beforeEach, expect, onTestFinished, test, vi } from "vitest"
import { Anime4KManager } from "./anime4k-manager"
import { Anime4KRenderer } from "./anime4k-renderer"

const renderer = { draw: vi.fn(), stop: vi.fn(), captureFrame: vi.fn() }
const start = vi.spyOn(Anime4KRenderer, "start")

beforeEach(() => {
    // Otherwise, upscaling could be turned off on a busy machine, because the page renders too slowly.
    vi.useFakeTimers()
    onTestFinished(() => void vi.useRealTimers())
    vi.clearAllMocks()
    start.mockImplementation(async () => {
        // As with a real GPU device, the renderer also ends if it was stopped on purpose.
        const end = new Promise<void>((resolve) => renderer.stop.mockImplementation(resolve))
        return { ...renderer, end } as unknown as Anime4KRenderer
    })
})

/** Returns a manager for a video of 1280 × 720 pixels, and a function that describes the upscaled copies on the page. */
function play() {
    const player = document.createElement("div")
    const videoElement = Object.defineProperties(document.createElement("video"), {
        videoWidth: { value: 1280 },
        videoHeight: { value: 720 },
    })
    videoElement.getBoundingClientRect = () => new DOMRect(0, 0, 1920, 1200)
    player.append(videoElement)
    const [onOptionChanged, onFallback] = [vi.fn(), vi.fn()]
    const manager = new Anime4KManager({ videoElement, onOptionChanged, onFallback })
    manager.resize(1920, 1200)
    const look = () =>
        [...player.querySelectorAll("canvas")].map(
            ({ width, height, style }) => `${width}x${height} ${style.width} ${style.display}`,
        )
    return { manager, videoElement, onOptionChanged, onFallback, look }
}

test("restarts upscaling when the stream changes its quality, and keeps the user's option", async () => {
    const { manager, videoElement, onOptionChanged, onFallback } = play()
    await manager.setOption("mode-a")

    videoElement.dispatchEvent(new Event("resize"))
    expect(renderer.stop).toHaveBeenCalledOnce()
    await vi.advanceTimersByTimeAsync(0)
    expect(onOptionChanged.mock.calls).toEqual([["mode-a"], ["mode-a"]])
    expect(start).toHaveBeenCalledTimes(2)

    await manager.setOption("off")
    videoElement.dispatchEvent(new Event("resize"))
    expect(start).toHaveBeenCalledTimes(2)
    expect(onFallback).not.toHaveBeenCalled()
})

test("the upscaled copy covers the video, except during a seek, in the mini-player and in picture-in-picture", async () => {
    const { manager, look } = play()
    const playing = { isMiniPlayer: false, isPip: false, seeking: false }
    const lookDuring = async (situation: Partial<typeof playing>, option = "mode-a") => {
        await manager.setOption(option, { ...playing, ...situation })
        return look()
    }
    const whole = ["1920x1080 1920px block"]
    const onCanvasCreated = vi.fn()
    manager.registerOnCanvasCreatedOnce(onCanvasCreated)
    expect(await lookDuring({})).toEqual(whole)
    await vi.advanceTimersByTimeAsync(200)
    expect(onCanvasCreated).toHaveBeenCalledOnce()
    expect(await lookDuring({ seeking: true })).toEqual(["1920x1080 1920px none"])
    renderer.draw.mockClear()
    expect(await lookDuring({})).toEqual(whole)
    expect(renderer.draw).toHaveBeenCalled()
    for (const situation of [{ isMiniPlayer: true }, { isPip: true }]) {
        expect(await lookDuring(situation)).toEqual([])
        expect(await lookDuring({})).toEqual(whole)
    }

    manager.resize(960, 540)
    expect(look()).toEqual(["960x540 960px block"])
    expect(await lookDuring({}, "mode-b")).toEqual(whole)
    expect(start.mock.lastCall?.[2]).toBe("mode-b")
    expect(await lookDuring({}, "off")).toEqual([])
})

test.each([
    ["can't start", () => start.mockRejectedValue(new Error("WebGPU not supported"))],
    [
        "loses the GPU",
        () =>
            start.mockResolvedValue({ ...renderer, end: Promise.resolve(new Error("WebGPU not supported")) } as never),
    ],
])("if upscaling %s, removes the copy, turns the option off and shows why", async (_, fail) => {
    const logError = vi.spyOn(console, "error").mockReturnValue()
    onTestFinished(() => logError.mockRestore())
    fail()
    const { manager, onOptionChanged, onFallback, look } = play()
    await manager.setOption("mode-a")
    await vi.advanceTimersByTimeAsync(0)
    expect(onOptionChanged).toHaveBeenLastCalledWith("off")
    expect(onFallback).toHaveBeenCalledExactlyOnceWith("Anime4K: WebGPU not supported")
    expect([look(), manager.getCurrentOption()]).toEqual([[], "off"])
})

test("captures the upscaled frame for screenshots, and measures the frame rate", async () => {
    const { manager } = play()
    await manager.setOption("mode-a")
    const picture = new Blob(["picture"])
    renderer.captureFrame.mockResolvedValue(picture)
    expect(await manager.captureFrame()).toBe(picture)

    const presentFrame = start.mock.lastCall?.[4]
    for (let frame = 0; frame < 12; frame++) {
        presentFrame?.()
        vi.advanceTimersByTime(40)
    }
    expect(manager.getStats().currentFps).toBeCloseTo(25)
})

test("corrects the copy's size if the page's layout has changed while upscaling was starting", async () => {
    const { manager, videoElement, look } = play()
    await manager.setOption("mode-a")
    videoElement.getBoundingClientRect = () => new DOMRect(0, 0, 1280, 720)
    await vi.advanceTimersByTimeAsync(200)
    expect(look()).toEqual(["1280x720 1280px block"])
})

test("turns upscaling off if the page renders too slowly", async () => {
    vi.stubGlobal("requestAnimationFrame", (render: () => void) => setTimeout(render, 100))
    vi.stubGlobal("cancelAnimationFrame", clearTimeout)
    onTestFinished(() => void vi.unstubAllGlobals())
    const { manager, onFallback, look } = play()
    await manager.setOption("mode-a")
    await vi.advanceTimersByTimeAsync(1500)
    expect(onFallback).not.toHaveBeenCalled()
    await vi.advanceTimersByTimeAsync(500)
    expect(onFallback).toHaveBeenCalledExactlyOnceWith("Performance degraded. Turning off Anime4K.")
    expect([look(), vi.getTimerCount()]).toEqual([[], 0])
})
