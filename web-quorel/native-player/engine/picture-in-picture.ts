/**
 * Draws frames on a canvas, captures it as a stream and plays that in a detached video element,
 * which is what the picture-in-picture window shows. The constructor draws the initial frame,
 * `open` starts the stream and requests the window, and later frames come in through `draw`.
 * `isPaused` holds the state the player wants, which tells the user's clicks apart from the
 * player's own changes. An instance can't be reopened after `end`.
 */
const FALLBACK_SIZE = { width: 640, height: 360 }
const USUAL_FRAME_RATE = 25
const HIGHEST_FRAME_RATE = 120

interface PictureInPictureOptions {
    width?: number
    height?: number
    frameRate: unknown
    isPaused: boolean
    /** The initial frame, which is stored upside down. */
    picture: CanvasImageSource
    onEnter: () => void
    /** Called when the window closes, unless `end` has closed it. */
    onLeave: () => void
    /** Called when the user clicks play or pause in the window. */
    onPausedChange: (isPaused: boolean) => void
}

/** Shows the engine's frames in a picture-in-picture window, by capturing a canvas as a video stream. */
export class PictureInPicture {
    private readonly canvas = document.createElement("canvas")
    private readonly video = document.createElement("video")
    private readonly context: CanvasRenderingContext2D
    /**
     * Aborted by `end` to remove the listeners of the video element.
     */
    private readonly listening = new AbortController()
    private isPaused: boolean

    constructor(private readonly options: PictureInPictureOptions) {
        const context = this.canvas.getContext("2d", { alpha: false })
        if (!context) throw new Error("Cannot enter PiP: 2d canvas context is not available")
        this.context = context
        // A size of 0 also selects the fallback, because `||` is used.
        this.canvas.width = options.width || FALLBACK_SIZE.width
        this.canvas.height = options.height || FALLBACK_SIZE.height
        this.isPaused = options.isPaused
        this.draw(options.picture)
    }

    get isOpen(): boolean {
        return document.pictureInPictureElement === this.video
    }

    async open(): Promise<void> {
        const { frameRate, onEnter, onLeave, onPausedChange } = this.options
        const { signal } = this.listening
        this.video.muted = true
        this.video.playsInline = true
        this.video.srcObject = this.canvas.captureStream(toFrameRate(frameRate))
        try {
            // Plays first even when paused, because the window can't be requested until the
            // element has loaded the stream's metadata.
            await this.video.play()
            if (this.isPaused) this.video.pause()
            this.video.addEventListener("enterpictureinpicture", onEnter, { signal })
            this.video.addEventListener("leavepictureinpicture", onLeave, { signal })
            // Reacts only if the element differs from the wanted state. `setPaused` updates
            // `isPaused` first, so its own play and pause events aren't reported as clicks.
            this.video.addEventListener("play", () => this.isPaused && onPausedChange(false), { signal })
            this.video.addEventListener("pause", () => !this.isPaused && onPausedChange(true), { signal })
            await this.video.requestPictureInPicture()
        } catch (error) {
            // Releases the stream and listeners if playing or opening fails.
            this.end()
            throw error
        }
    }

    /** Draws a frame and flips it, because frames are stored upside down. */
    draw(picture: CanvasImageSource): void {
        const { width, height } = this.canvas
        // Maps row y to height - y: at a height of 360, row 0 lands at 360 and row 360 at 0.
        this.context.setTransform(1, 0, 0, -1, 0, height)
        this.context.drawImage(picture, 0, 0, width, height)
    }

    setPaused(isPaused: boolean): void {
        this.isPaused = isPaused
        if (isPaused) this.video.pause()
        else void this.video.play().catch(() => {})
    }

    end(): void {
        // Must come before the window is closed, or `onLeave` would be called.
        this.listening.abort()
        if (this.isOpen) void document.exitPictureInPicture().catch(() => {})
        this.video.pause()
        for (const track of (this.video.srcObject as MediaStream | null)?.getTracks() ?? []) track.stop()
        this.video.srcObject = null
        // Gives up the canvas's pixel memory.
        this.canvas.width = 0
    }
}

/**
 * Rounds up to a whole rate from 1 to 120: 23.976 gives 24 and 240 gives 120. Zero, NaN or a
 * string gives 25.
 */
function toFrameRate(reported: unknown): number {
    const rate = typeof reported === "number" && Number.isFinite(reported) && reported > 0 ? reported : USUAL_FRAME_RATE
    return Math.min(HIGHEST_FRAME_RATE, Math.max(1, Math.ceil(rate)))
}
