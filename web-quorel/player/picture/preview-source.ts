import { createLogger } from "@/core/browser/logger"
import { canOnlyRestart } from "../stream/byte-ranges"
import { createHlsPlayer, type HlsPlayer, playsHlsItself } from "../stream/hls-player"

const log = createLogger("VIDEO CORE PREVIEWS")

const METADATA_TIMEOUT = 10_000
const SEEK_TIMEOUT = 5000
/**
 * Longest time in ms to wait for a new frame after a seek. Needed because the element doesn't present a new frame if it
 * already shows the right one.
 */
const FRAME_TIMEOUT = 250
/** Largest accepted difference in seconds between the requested and the actual position. */
const MAX_OFF = 1

/**
 * An invisible video element that loads the player's stream a second time, for capturing thumbnails at any position.
 */
export class PreviewSource {
    readonly video = document.createElement("video")
    private hls: HlsPlayer | undefined
    private isLoaded = false
    private isReleased = false

    constructor(
        private readonly streamUrl: string,
        private readonly isHls: boolean,
    ) {
        this.video.crossOrigin = "anonymous"
        this.video.muted = true
        this.video.preload = "metadata"
    }

    /**
     * Starts loading. The caller should wait for the main video's first frame, so that the two videos don't compete for
     * the connection and the decoder.
     */
    load(): void {
        if (this.isLoaded || this.isReleased) return
        this.isLoaded = true
        if (this.isHls) void this.loadPlaylist()
        else this.video.src = this.streamUrl
    }

    /**
     * True if the video element reports an error, or if its stream doesn't support seeking or has no video that the
     * browser can decode.
     */
    get cannotProvideThumbnails(): boolean {
        const { error, readyState, videoWidth } = this.video
        if (error) return true
        return readyState >= HTMLMediaElement.HAVE_METADATA && (videoWidth === 0 || canOnlyRestart(this.video))
    }

    /** Resolves when the element shows the frame at this time. */
    async showMoment(time: number): Promise<void> {
        const { video } = this
        this.load()
        // Don't wait if the element has already failed, because it sends "error" only once.
        if (!video.error && video.readyState < HTMLMediaElement.HAVE_METADATA) {
            await once(video, "loadedmetadata", METADATA_TIMEOUT)
        }
        if (this.cannotProvideThumbnails) throw new Error("The video can't provide thumbnails")
        const isShown = once(video, "seeked", SEEK_TIMEOUT)
        video.currentTime = time
        const hasFrame = new Promise((resolve) => video.requestVideoFrameCallback(resolve))
        await isShown
        // The `seeked` event can fire before the new frame is displayed.
        await Promise.race([hasFrame, new Promise((resolve) => setTimeout(resolve, FRAME_TIMEOUT))])
        if (Math.abs(video.currentTime - time) > MAX_OFF) {
            throw new Error(`The video is at ${video.currentTime} s instead of ${time} s`)
        }
    }

    release(): void {
        this.isReleased = true
        this.hls?.destroy()
        this.video.pause()
        this.video.removeAttribute("src")
        this.video.load()
    }

    private async loadPlaylist(): Promise<void> {
        const hls = await createHlsPlayer("previews", this.streamUrl)
        if (this.isReleased) {
            hls?.destroy()
        } else if (hls) {
            this.hls = hls
            hls.loadSource(this.streamUrl)
            hls.attachMedia(this.video)
        } else if (playsHlsItself(this.video)) {
            this.video.src = this.streamUrl
        } else {
            log.warning("HLS is not supported in this browser for thumbnails")
        }
    }
}

/** Resolves on the event. Rejects if the element fails or takes too long. */
function once(video: HTMLVideoElement, event: string, timeout: number): Promise<void> {
    return new Promise((resolve, reject) => {
        const settled = new AbortController()
        const { signal } = settled
        const settle = (then: () => void) => () => {
            settled.abort()
            clearTimeout(timer)
            then()
        }
        const timer = setTimeout(
            settle(() => reject(new Error(`Timeout waiting for ${event}`))),
            timeout,
        )
        video.addEventListener(event, settle(resolve), { signal })
        video.addEventListener(
            "error",
            settle(() => reject(new Error("Video failed to load"))),
            { signal },
        )
    })
}
