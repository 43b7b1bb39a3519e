import type { Anime4KPipeline } from "anime4k-webgpu"
import { createPipeline } from "./anime4k-presets"
import { ANIME4K_DISPLAY_SHADER } from "./anime4k-shaders"
import { captureTexture } from "./capture-texture"

const MAX_FRAMES_IN_FLIGHT = 2

/** Upscales the frames of a video and draws them to a canvas until `stop()` is called. */
export class Anime4KRenderer {
    private framesInFlight = 0
    private isStopped = false
    private frameRequest = 0
    private fail: (reason: unknown) => void = () => {}
    /** Resolves with the reason when drawing fails or the GPU device is lost, for example after the computer slept. */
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

    /** Returns undefined if `signal` is aborted before the renderer has started. */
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
        // Draw the current frame now, because a paused video presents no new one.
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
            // If the GPU is too slow, skip new frames instead of queueing them.
            if (this.framesInFlight < MAX_FRAMES_IN_FLIGHT) this.draw()
            this.requestFrame()
        })
    }

    /** Draws the current frame. Call this when the canvas has lost its content, for example after a resize. */
    draw(): void {
        try {
            this.paint()
        } catch (error) {
            this.fail(error)
        }
    }

    private paint(): void {
        const { video, device, upscaling, display, picture } = this
        // During a seek, there may be no frame to copy. In this case, the previous frame is drawn again.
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

    /**
     * Copies the current frame to the input texture. When a stream changes its quality, frames have the new size before
     * the video element reports it, so frames of another size are skipped.
     */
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

/** Resolves when the video has a frame or `signal` is aborted. There may be no frame while the video loads or seeks. */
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
