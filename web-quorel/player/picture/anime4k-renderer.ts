import type { Anime4KPipeline } from "anime4k-webgpu"
import { createPipeline } from "./anime4k-presets"
import { ANIME4K_DISPLAY_SHADER } from "./anime4k-shaders"
import { captureTexture } from "./capture-texture"

const MOST_FRAMES_IN_FLIGHT = 2

/** Draws each frame of a video upscaled into a canvas. It ends with `stop()`. */
export class Anime4KRenderer {
    private framesInFlight = 0
    private isStopped = false
    private frameRequest = 0
    private fail: (reason: unknown) => void = () => {}
    /** Settles with the reason when it can't draw, or the graphics processor is gone, after a sleep for instance. */
    readonly end = new Promise<unknown>((resolve) => {
        this.fail = resolve
    })

    private constructor(
        private readonly video: HTMLVideoElement,
        private readonly device: GPUDevice,
        private readonly context: GPUCanvasContext,
        private readonly input: GPUTexture,
        private readonly upscaling: Anime4KPipeline,
        private readonly display: GPURenderPipeline,
        private readonly picture: GPUBindGroup,
        private readonly onFrame: () => void,
    ) {
        void device.lost.then(this.fail)
    }

    /** Undefined when it was no longer wanted before it could start. */
    static async start(
        video: HTMLVideoElement,
        canvas: HTMLCanvasElement,
        option: string,
        signal: AbortSignal,
        onFrame: () => void,
    ): Promise<Anime4KRenderer | undefined> {
        const adapter = await navigator.gpu?.requestAdapter()
        if (!adapter) throw new Error("WebGPU not supported")
        const library = await import("anime4k-webgpu")
        await whenFrameIsThere(video, signal)
        if (signal.aborted) return
        const device = await adapter.requestDevice()
        if (signal.aborted) {
            device.destroy()
            return
        }

        const format = navigator.gpu.getPreferredCanvasFormat()
        const context = canvas.getContext("webgpu")
        if (!context) throw new Error("WebGPU not supported")
        context.configure({ device, format, alphaMode: "premultiplied" })
        const nativeDimensions = { width: video.videoWidth, height: video.videoHeight }
        const input = device.createTexture({
            size: [nativeDimensions.width, nativeDimensions.height],
            format: "rgba16float",
            usage: GPUTextureUsage.TEXTURE_BINDING | GPUTextureUsage.COPY_DST | GPUTextureUsage.RENDER_ATTACHMENT,
        })
        const upscaling = createPipeline(library, option, {
            device,
            inputTexture: input,
            nativeDimensions,
            targetDimensions: { width: canvas.width, height: canvas.height },
        })
        const module = device.createShaderModule({ code: ANIME4K_DISPLAY_SHADER })
        const display = device.createRenderPipeline({
            layout: "auto",
            vertex: { module, entryPoint: "vert_main" },
            fragment: { module, entryPoint: "main", targets: [{ format }] },
        })

        const picture = device.createBindGroup({
            layout: display.getBindGroupLayout(0),
            entries: [
                { binding: 1, resource: device.createSampler({ magFilter: "linear", minFilter: "linear" }) },
                { binding: 2, resource: upscaling.getOutputTexture().createView() },
            ],
        })

        const renderer = new Anime4KRenderer(video, device, context, input, upscaling, display, picture, onFrame)
        // A paused film presents no further frame.
        renderer.draw()
        renderer.requestFrame()
        return renderer
    }

    captureFrame(): Promise<Blob | undefined> {
        return captureTexture(this.device, this.upscaling.getOutputTexture())
    }

    stop(): void {
        this.isStopped = true
        this.video.cancelVideoFrameCallback(this.frameRequest)
        this.input.destroy()
        this.context.unconfigure()
        this.device.destroy()
    }

    private requestFrame(): void {
        this.frameRequest = this.video.requestVideoFrameCallback(() => {
            if (this.isStopped) return
            this.onFrame()
            // Newer frames are dropped rather than waited for.
            if (this.framesInFlight < MOST_FRAMES_IN_FLIGHT) this.draw()
            this.requestFrame()
        })
    }

    /** Also needed when the canvas has lost its picture. */
    draw(): void {
        try {
            this.paint()
        } catch (error) {
            this.fail(error)
        }
    }

    private paint(): void {
        const { video, device, upscaling, display, picture } = this
        // A seek takes the frame away, and copying would fail; the last one stays.
        if (video.readyState >= HTMLMediaElement.HAVE_CURRENT_DATA) this.copyFrame()
        const encoder = device.createCommandEncoder()
        upscaling.pass(encoder)
        const pass = encoder.beginRenderPass({
            colorAttachments: [
                {
                    view: this.context.getCurrentTexture().createView(),
                    loadOp: "clear",
                    storeOp: "store",
                    clearValue: [0, 0, 0, 1],
                },
            ],
        })
        pass.setPipeline(display)
        pass.setBindGroup(0, picture)
        pass.draw(3)
        pass.end()
        device.queue.submit([encoder.finish()])

        this.framesInFlight++
        const finish = () => {
            this.framesInFlight--
        }
        device.queue.onSubmittedWorkDone().then(finish, finish)
    }

    /** Nothing while a stream changes its quality: its frames have the new size before the video element tells it. */
    private copyFrame(): void {
        const { width, height } = this.input
        const frame = new VideoFrame(this.video)
        try {
            if (frame.displayWidth !== width || frame.displayHeight !== height) return
            this.device.queue.copyExternalImageToTexture({ source: frame }, { texture: this.input }, [width, height])
        } finally {
            frame.close()
        }
    }
}

/** Not only a film that loads waits for one: a seek takes the frame away. */
function whenFrameIsThere(video: HTMLVideoElement, signal: AbortSignal): Promise<void> {
    return new Promise((resolve) => {
        const waiting = new AbortController()
        const look = () => {
            if (video.readyState < HTMLMediaElement.HAVE_CURRENT_DATA && !signal.aborted) return
            waiting.abort()
            resolve()
        }
        for (const event of ["loadeddata", "seeked", "canplay"]) video.addEventListener(event, look, waiting)
        signal.addEventListener("abort", look, waiting)
        look()
    })
}
