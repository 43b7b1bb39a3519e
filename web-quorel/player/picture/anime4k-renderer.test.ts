import { waitFor } from "@testing-library/react"
import { beforeEach, expect, onTestFinished, test, vi } from "vitest"
import { ANIME4K_OPTIONS } from "./anime4k-options"
import { type Anime4KLibrary, createPipeline } from "./anime4k-presets"
import { Anime4KRenderer } from "./anime4k-renderer"

const passes = vi.hoisted(() => ({ count: 0 }))

vi.mock("anime4k-webgpu", () => ({
    ModeB: class {
        pass() {
            passes.count++
        }
        getOutputTexture = () => ({ width: 3, height: 2, createView: () => ({}) })
    },
}))

Object.assign(HTMLMediaElement, { HAVE_METADATA: 1, HAVE_CURRENT_DATA: 2 })

beforeEach(() => {
    passes.count = 0
})

const nothing = () => ({})

/** Provides a GPU that finishes its work when `finishFrame` is called. */
function provideGpu() {
    let loseDevice = (_reason: string) => {}
    const finishing: (() => void)[] = []
    const pass = { setPipeline: nothing, setBindGroup: nothing, draw: nothing, end: nothing }
    const device = {
        lost: new Promise<string>((resolve) => {
            loseDevice = resolve
        }),
        createTexture: ({ size: [width, height] }: { size: [number, number] }) => ({
            width,
            height,
            createView: nothing,
            destroy: nothing,
        }),
        createShaderModule: nothing,
        createSampler: nothing,
        createBindGroup: nothing,
        createRenderPipeline: () => ({ getBindGroupLayout: nothing }),
        createCommandEncoder: () => ({ beginRenderPass: () => pass, copyTextureToBuffer: nothing, finish: nothing }),
        createBuffer: ({ size }: { size: number }) => ({
            mapAsync: async () => {},
            getMappedRange: () => Uint8Array.from({ length: size }, (_, index) => index % 256).buffer,
            destroy: nothing,
        }),
        queue: {
            submit: nothing,
            copyExternalImageToTexture: vi.fn(),
            onSubmittedWorkDone: () => new Promise<void>((resolve) => finishing.push(resolve)),
        },
        destroy: vi.fn(),
    }
    const gpu = {
        requestAdapter: async () => ({ requestDevice: async () => device }),
        getPreferredCanvasFormat: nothing,
    }
    Object.defineProperty(navigator, "gpu", { value: gpu, configurable: true })
    const usage = new Proxy({}, { get: () => 0 })
    for (const name of ["GPUTextureUsage", "GPUBufferUsage", "GPUMapMode"]) vi.stubGlobal(name, usage)
    onTestFinished(() => {
        Reflect.deleteProperty(navigator, "gpu")
        vi.unstubAllGlobals()
    })
    const finishFrame = async () => {
        finishing.shift()?.()
        await Promise.resolve()
    }
    return { device, loseDevice, finishFrame }
}

function createVideo(readyState: number) {
    const callbacks: (() => void)[] = []
    const state = { readyState, present: () => callbacks.shift()?.() }
    const video = Object.defineProperties(document.createElement("video"), {
        readyState: { get: () => state.readyState },
        videoWidth: { value: 1280 },
        videoHeight: { value: 720 },
        requestVideoFrameCallback: { value: (callback: () => void) => callbacks.push(callback) },
        cancelVideoFrameCallback: { value: () => {} },
    })
    class Frame {
        displayWidth = 1280
        displayHeight = 720
        close = () => {}
    }
    vi.stubGlobal("VideoFrame", Frame)
    return { video, state }
}

function start(video: HTMLVideoElement, signal = new AbortController().signal) {
    const canvas = document.createElement("canvas")
    const context = { configure: nothing, unconfigure: nothing, getCurrentTexture: () => ({ createView: nothing }) }
    vi.spyOn(canvas, "getContext").mockReturnValue(context as never)
    return Anime4KRenderer.start(video, canvas, "mode-b", signal, () => {})
}

test("upscales the current frame and each new one, except while the GPU is busy, until it is stopped", async () => {
    const { device, finishFrame } = provideGpu()
    const { video, state } = createVideo(HTMLMediaElement.HAVE_CURRENT_DATA)
    const renderer = await start(video)
    const presentFrame = () => {
        state.present()
        return passes.count
    }
    expect(passes.count).toBe(1)
    expect([presentFrame(), presentFrame()]).toEqual([2, 2])
    await finishFrame()
    expect(presentFrame()).toBe(3)
    expect(device.queue.copyExternalImageToTexture).toHaveBeenCalledTimes(3)

    renderer?.stop()
    await finishFrame()
    expect(presentFrame()).toBe(3)
    expect(device.destroy).toHaveBeenCalledOnce()
})

test("waits for the video's first frame, and reports when the GPU is lost", async () => {
    const { loseDevice } = provideGpu()
    const { video, state } = createVideo(HTMLMediaElement.HAVE_METADATA)
    const life = new AbortController()
    const aborted = start(video, life.signal)
    life.abort()
    expect(await aborted).toBeUndefined()

    const listen = vi.spyOn(video, "addEventListener")
    const started = start(video)
    await waitFor(() => expect(listen).toHaveBeenCalled())
    state.readyState = HTMLMediaElement.HAVE_CURRENT_DATA
    video.dispatchEvent(new Event("loadeddata"))
    const renderer = await started
    expect(passes.count).toBe(1)
    loseDevice("The computer slept")
    expect(await renderer?.end).toBe("The computer slept")
})

test("reports when a frame can't be drawn", async () => {
    const { device } = provideGpu()
    const { video, state } = createVideo(HTMLMediaElement.HAVE_CURRENT_DATA)
    const renderer = await start(video)
    const error = new Error("The video is protected")
    device.queue.copyExternalImageToTexture.mockImplementation(() => {
        throw error
    })
    state.present()
    expect(await renderer?.end).toBe(error)
})

test("captures the upscaled frame without the GPU's padding between rows", async () => {
    provideGpu()
    const drawn: number[][] = []
    class DrawingCanvas {
        getContext = () => ({ putImageData: ({ data }: ImageData) => drawn.push([...data]) })
        convertToBlob = async () => new Blob(["picture"])
    }
    vi.stubGlobal("OffscreenCanvas", DrawingCanvas)
    const renderer = await start(createVideo(HTMLMediaElement.HAVE_CURRENT_DATA).video)
    expect(await renderer?.captureFrame()).toBeInstanceOf(Blob)
    const row = Array.from({ length: 12 }, (_, index) => index)
    expect(drawn).toEqual([[...row, ...row]])
})

test("each option has its own pipeline", () => {
    function create(name: string | symbol) {
        return function pipeline() {
            return { name }
        }
    }
    const library = new Proxy({}, { get: (_, name) => create(name) }) as Anime4KLibrary
    const options = ANIME4K_OPTIONS.filter(({ value }) => value !== "off")
    const names = options.map(({ value }) => Reflect.get(createPipeline(library, value, {} as never), "name"))
    expect(new Set(names).size).toBe(options.length)
})
