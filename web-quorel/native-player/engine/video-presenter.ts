import { getErrorText } from "@/core/browser/error-text"
import type { MpvVortaBridge, MpvVortaPresenterSize, MpvVortaWindowMessage } from "@/core/records/mpv-vorta"
import { postToBridge, readWindowMessage } from "./frame-messages"
import { FramePipeline } from "./frame-pipeline"
import { canGenerateTracks } from "./frame-track"
import type { MpvVortaMediaSize } from "./mpv-values"
import { createMpvVortaId } from "./mpv-vorta-id"
import { PictureInPicture } from "./picture-in-picture"
import { logPresenter } from "./presenter-log"
import { fitPresenterSize, growPresenterSize, measurePresenterSize } from "./presenter-size"

export interface VideoPresenterOptions {
    /** Whether to skip older frames when a newer one arrives. Defaults to true. */
    lowLatency?: boolean
    maxQueuedFrames?: number
    /** Whether to flip the element vertically, because frames arrive upside down. Defaults to true. */
    flipY?: boolean
    fit?: string
    /**
     * "stream" plays a live media track in the video element, "canvas" hides the element and shows a canvas instead.
     */
    presentationMode?: "auto" | "stream" | "canvas"
    /** "cpu" transfers frames through shared memory. Defaults to "auto". */
    frameTransport?: string
    /** Frame size to use instead of the element's size. */
    textureSize?: MpvVortaMediaSize
}

export interface PresentedPlayer {
    bridge: MpvVortaBridge
    playerId: string
    /** Resolves once the engine has been created. */
    ready: Promise<unknown>
    onStarted: () => void
    onDestroy: () => void
    onError: (error: unknown) => void
    onPip: (isOpen: boolean) => void
    onDrops: (drops: { queue: number; browser: number }) => void
}

type PresenterMessage = Extract<MpvVortaWindowMessage, { presenterId: string }>

type PauseReason = "page" | "stalled" | "devtools" | "visibility"

const DESTROYED = "mpv-vorta video presenter has been destroyed"
/** Delay in ms before a detached presenter stops, so that the engine gets all its frames back. */
const STOP_DELAY = 800
const PLAYING_TIMEOUT = 500
const TEARDOWN_ERRORS = ["No handler registered", "Render frame was disposed", "Object has been destroyed"]

/** Shows the engine's frames, sets their size, and suspends rendering, for example while the page is hidden. */
export class MpvVortaVideoPresenter {
    readonly id = createMpvVortaId()
    private readonly frames: FramePipeline
    private element: HTMLVideoElement | undefined
    /** Changes with each `attach` and `detach`, so that earlier calls that are still running can stop. */
    private generation = 0
    private hasStarted = false
    private isDestroyed = false
    private isContextLost = false
    private isPlaybackPaused = true
    private readonly pauseReasons = new Set<PauseReason>()
    private binding: AbortController | undefined
    /**
     * Removes the message listener. This happens after `binding` is aborted, because frames that still arrive must be
     * released.
     */
    private messageBinding: AbortController | undefined
    private pictureInPicture: PictureInPicture | undefined

    private mediaSize: MpvVortaMediaSize | null = null
    private targetSize: MpvVortaPresenterSize | undefined
    private sentSize = ""
    /** Pending size updates, which are sent one after another. */
    private sizeWork: Promise<void> = Promise.resolve()

    constructor(
        private readonly options: VideoPresenterOptions,
        private readonly player: PresentedPlayer,
    ) {
        const { lowLatency = true, maxQueuedFrames = lowLatency ? 2 : 4, fit = "contain" } = options
        this.frames = new FramePipeline({
            ids: { playerId: player.playerId, presenterId: this.id },
            isLowLatency: lowLatency,
            limit: Math.max(2, maxQueuedFrames),
            fit,
            isActive: () => !this.isDestroyed && !!this.element && !this.isContextLost && this.pauseReasons.size === 0,
            getPictureInPicture: () => this.pictureInPicture,
            onDrops: player.onDrops,
            log: (event, details) => this.log(event, details),
        })
    }

    get presentationReady(): boolean {
        return this.hasStarted && !this.isDestroyed
    }

    async attach(element: HTMLVideoElement): Promise<void> {
        if (this.isDestroyed) throw new Error(DESTROYED)
        if (element === this.element && this.hasStarted) return
        const generation = ++this.generation
        await this.unbind()
        if (!this.isCurrent(generation)) return

        this.element = element
        element.muted = true
        element.playsInline = true
        element.autoplay = true
        const undoFlip = this.options.flipY === false ? undefined : flip(element)
        this.openFrames(element)
        this.binding = this.bind(element)
        this.binding.signal.addEventListener("abort", () => undoFlip?.())

        await this.player.ready
        if (!this.isCurrent(generation)) return
        await this.syncSize()
        if (this.isCurrent(generation)) this.followVisibility()
    }

    async detach(): Promise<void> {
        this.generation++
        await this.unbind()
    }

    async destroy(): Promise<void> {
        if (this.isDestroyed) return
        this.isDestroyed = true
        await this.detach()
        this.player.onDestroy()
    }

    /** `size` is null while the size is unknown, for example before a video has loaded. */
    updateMediaSize(size: MpvVortaMediaSize | null): void {
        this.mediaSize = size
        if (!size) {
            this.frames.reset()
            this.resume("stalled")
        }
        if (this.options.textureSize) return
        this.targetSize = undefined
        this.sentSize = ""
        this.syncSize().catch((error: unknown) => this.report(error))
    }

    setPlaybackPaused(isPaused: boolean): void {
        this.isPlaybackPaused = isPaused
        this.pictureInPicture?.setPaused(isPaused)
    }

    async enterPip(): Promise<void> {
        if (this.isDestroyed) throw new Error(DESTROYED)
        const picture = this.frames.picture
        if (!this.element || !picture) throw new Error("Cannot enter PiP: no video element is attached")
        if (this.pictureInPicture?.isOpen) return
        const { bridge, playerId, onPip } = this.player
        const end = () => {
            pictureInPicture.end()
            if (this.pictureInPicture === pictureInPicture) this.pictureInPicture = undefined
        }
        const pictureInPicture = new PictureInPicture({
            width: this.targetSize?.width ?? this.mediaSize?.width,
            height: this.targetSize?.height ?? this.mediaSize?.height,
            frameRate: await bridge.getProperty(playerId, "estimated-vf-fps").catch(() => undefined),
            isPaused: this.isPlaybackPaused,
            picture,
            onEnter: () => {
                onPip(true)
                this.followVisibility()
            },
            onLeave: () => {
                end()
                onPip(false)
                this.followVisibility()
            },
            onPausedChange: (isPaused) =>
                void (isPaused ? bridge.pause(playerId) : bridge.play(playerId)).catch(() => {}),
        })
        this.pictureInPicture = pictureInPicture
        await pictureInPicture.open().catch((error: unknown) => {
            end()
            throw error
        })
    }

    async exitPip(): Promise<void> {
        if (this.pictureInPicture?.isOpen) await document.exitPictureInPicture()
    }

    /**
     * Prepares the element for the engine's frames. A failure is reported to the player, so that the player's commands
     * fail instead of waiting for this presenter.
     */
    private openFrames(element: HTMLVideoElement): void {
        try {
            this.frames.open(element, this.chooseMode())
        } catch (error) {
            this.player.onError(error)
            throw error
        }
    }

    private isCurrent(generation: number): boolean {
        return generation === this.generation && !this.isDestroyed
    }

    private chooseMode(): "canvas" | "stream" {
        const { frameTransport, presentationMode = "auto" } = this.options
        if (frameTransport === "cpu") return "canvas"
        if (presentationMode !== "auto") return presentationMode
        const isLinux = /linux/i.test(`${navigator.platform} ${navigator.userAgent}`)
        return isLinux || !canGenerateTracks() ? "canvas" : "stream"
    }

    /**
     * Adds the event listeners for an attached element. Aborting the returned controller removes all but the message
     * listener.
     */
    private bind(element: HTMLVideoElement): AbortController {
        const binding = new AbortController()
        const { signal } = binding
        const sizeObserver = new ResizeObserver(() => {
            this.syncSize().catch((error: unknown) => this.report(error))
        })
        sizeObserver.observe(element)
        signal.addEventListener("abort", () => sizeObserver.disconnect())
        document.addEventListener("visibilitychange", () => this.followVisibility(), { signal })
        window.addEventListener("pagehide", () => this.handlePageHide(), { signal })
        window.addEventListener("webglcontextlost", (event) => this.loseContext(event), { signal, capture: true })
        window.addEventListener("webglcontextrestored", () => this.regainContext(), { signal, capture: true })
        if (!this.messageBinding) {
            this.messageBinding = new AbortController()
            window.addEventListener("message", (event) => this.receive(event), { signal: this.messageBinding.signal })
        }
        return binding
    }

    private async unbind(): Promise<void> {
        if (!this.element) return
        this.pictureInPicture?.end()
        this.pictureInPicture = undefined
        this.binding?.abort()
        this.binding = undefined
        await this.sizeWork.catch(() => {})
        const isStopDue = this.hasStarted
        this.hasStarted = false
        if (isStopDue) await this.callBridge("suspendVideoPresenter")
        this.frames.close()
        this.pauseReasons.clear()
        this.element = undefined
        this.targetSize = undefined
        this.sentSize = ""
        this.isContextLost = false
        await new Promise((resolve) => setTimeout(resolve, STOP_DELAY))
        // If another element has been attached since, it still needs the message listener.
        if (!this.element) {
            this.messageBinding?.abort()
            this.messageBinding = undefined
        }
        if (isStopDue) await this.callBridge("stopVideoPresenter")
    }

    private receive(event: MessageEvent): void {
        const message = readWindowMessage(event)
        if (!message) return
        if (message.type === "devtools-opening") void this.pauseForTools(message.token)
        else if (message.type === "devtools-closed") this.resume("devtools")
        else if (message.presenterId === this.id && message.playerId === this.player.playerId) this.receiveOwn(message)
    }

    private receiveOwn(message: PresenterMessage): void {
        if (message.type === "video-frame") this.frames.receiveFrame(message)
        if (message.type === "video-cpu-frame-setup") this.frames.setUpRing(message)
        if (message.type === "video-cpu-frame") this.frames.drawRingFrame(message)
        if (message.type === "video-presenter-stalled") void this.suspend("stalled")
        if (message.type === "video-presenter-resumed") this.resume("stalled")
    }

    private async syncSize(): Promise<void> {
        const { element, generation } = this
        if (!element) return
        const { textureSize } = this.options
        const measured = measurePresenterSize(element)
        this.targetSize = textureSize
            ? { ...textureSize, scaleFactor: this.targetSize?.scaleFactor ?? measured.scaleFactor }
            : growPresenterSize(this.targetSize, fitPresenterSize(measured, this.mediaSize))
        const size = this.targetSize
        const key = `${size.width}:${size.height}:${size.scaleFactor}`
        if (key === this.sentSize) return this.sizeWork
        this.sentSize = key
        this.sizeWork = this.sizeWork
            .then(() => this.player.ready)
            .then(() => (this.isCurrent(generation) ? this.startOrResize(element, generation, size) : undefined))
            .catch((error: unknown) => this.report(error))
        await this.sizeWork
    }

    private async startOrResize(
        element: HTMLVideoElement,
        generation: number,
        size: MpvVortaPresenterSize,
    ): Promise<void> {
        const { bridge, playerId, onStarted } = this.player
        if (this.hasStarted) {
            await bridge.resizeVideoPresenter(playerId, this.id, size)
            this.resume("stalled")
            return
        }
        const { frameTransport = "auto" } = this.options
        if (frameTransport === "cpu") checkSharedMemory()
        await bridge.isVideoFrameReceiverReady?.()
        if (this.chooseMode() === "stream") await waitUntilPlaying(element)
        if (!this.isCurrent(generation)) return
        await bridge.startVideoPresenter(playerId, this.id, size, frameTransport)
        if (!this.isCurrent(generation)) {
            await this.callBridge("stopVideoPresenter")
            return
        }
        this.hasStarted = true
        this.log("presenter-started", size)
        onStarted()
    }

    private async suspend(reason: PauseReason): Promise<void> {
        if (this.pauseReasons.has(reason)) return
        this.pauseReasons.add(reason)
        this.log("pause-added", { reason })
        if (this.hasStarted) await this.callBridge("suspendVideoPresenter")
        this.frames.clearPending()
    }

    private resume(reason: PauseReason): void {
        if (!this.pauseReasons.delete(reason)) return
        this.log("pause-removed", { reason })
        if (this.pauseReasons.size === 0) this.resumeRendering()
    }

    private resumeRendering(): void {
        if (this.isDestroyed || !this.element) return
        if (!this.frames.isOpen) this.frames.open(this.element, this.chooseMode())
        if (this.hasStarted && !this.isContextLost) {
            const { bridge, playerId } = this.player
            bridge.resumeVideoPresenter(playerId, this.id).catch((error: unknown) => this.report(error))
        }
        void this.frames.flush()
    }

    /** Suspends rendering while the page is hidden, except in picture-in-picture. */
    private followVisibility(): void {
        if (document.hidden && !this.pictureInPicture?.isOpen) void this.suspend("visibility")
        else this.resume("visibility")
    }

    /** Suspends rendering and then replies, because DevTools open only after the reply. */
    private async pauseForTools(token: unknown): Promise<void> {
        await this.suspend("devtools")
        postToBridge({ type: "devtools-ready", token })
    }

    private handlePageHide(): void {
        this.pauseReasons.add("page")
        if (this.hasStarted) void this.callBridge("stopVideoPresenter")
        this.hasStarted = false
        this.frames.clearPending()
        this.frames.releaseRetained()
    }

    private loseContext(event: Event): void {
        event.preventDefault()
        if (this.isContextLost) return
        this.isContextLost = true
        if (this.hasStarted) void this.callBridge("suspendVideoPresenter")
        this.frames.clearPending()
        this.frames.releaseRetained()
    }

    private regainContext(): void {
        if (!this.isContextLost) return
        this.isContextLost = false
        if (this.pauseReasons.size === 0) this.resumeRendering()
    }

    private async callBridge(operation: "suspendVideoPresenter" | "stopVideoPresenter"): Promise<void> {
        const { bridge, playerId } = this.player
        await bridge[operation](playerId, this.id).catch(() => {})
    }

    private report(error: unknown): void {
        const text = getErrorText(error)
        if (TEARDOWN_ERRORS.some((known) => text.includes(known))) return
        console.error(error)
        this.player.onError(error)
    }

    private log(event: string, details: object = {}): void {
        logPresenter(event, {
            playerId: this.player.playerId,
            presenterId: this.id,
            started: this.hasStarted,
            contextLost: this.isContextLost,
            pauseReasons: [...this.pauseReasons],
            ...this.frames?.counts,
            ...details,
        })
    }
}

/** Flips the element, because frames arrive with their bottom row first. Returns a function that undoes this. */
function flip({ style }: HTMLVideoElement): () => void {
    const { transform, transformOrigin } = style
    style.transform = `${transform} scaleY(-1)`.trim()
    style.transformOrigin = transformOrigin || "center"
    return () => Object.assign(style, { transform, transformOrigin })
}

function checkSharedMemory(): void {
    if (typeof SharedArrayBuffer !== "undefined") return
    const reason = crossOriginIsolated ? "shared-array-buffer-unavailable" : "cross-origin-isolation-disabled"
    throw new Error(`The mpv-vorta CPU frame transport requires shared memory (${reason})`)
}

async function waitUntilPlaying(element: HTMLVideoElement): Promise<void> {
    if (!element.paused && element.readyState >= HTMLMediaElement.HAVE_CURRENT_DATA) return
    await new Promise((resolve) => {
        element.addEventListener("playing", resolve, { once: true })
        setTimeout(resolve, PLAYING_TIMEOUT)
    })
}
