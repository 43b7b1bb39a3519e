import { createLogger } from "@/core/browser/logger"

const log = createLogger("VIDEO CORE PREVIEWS")

const PICTURE_WIDTH = 200

/** Captures thumbnails of the frames that a video element shows. */
export class FrameCapture {
    private readonly canvas = new OffscreenCanvas(0, 0)
    private readonly context = this.canvas.getContext("2d", { alpha: false, desynchronized: true })

    /** Returns the object URL of the thumbnail, which the caller must revoke. Undefined if no frame can be captured. */
    async capture(video: HTMLVideoElement): Promise<string | undefined> {
        const { videoWidth, videoHeight } = video
        if (!videoWidth || !videoHeight || !this.context) return undefined
        this.setSize(PICTURE_WIDTH, Math.floor((PICTURE_WIDTH * videoHeight) / videoWidth))
        this.context.drawImage(video, 0, 0, this.canvas.width, this.canvas.height)
        try {
            return URL.createObjectURL(await this.canvas.convertToBlob({ type: "image/webp", quality: 0.6 }))
        } catch (error) {
            if (!(error instanceof DOMException) || error.name !== "SecurityError") throw error
            log.warning("Cannot capture preview: CORS restrictions prevent canvas export")
            return undefined
        }
    }

    private setSize(width: number, height: number): void {
        if (this.canvas.width === width && this.canvas.height === height) return
        this.canvas.width = width
        this.canvas.height = height
    }
}
