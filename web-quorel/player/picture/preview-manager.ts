import { createLogger } from "@/core/browser/logger"
import { isHlsStream } from "../stream/stream-type"
import { FrameCapture } from "./frame-capture"
import { PreviewSource } from "./preview-source"

const log = createLogger("VIDEO CORE PREVIEWS")

/** Seconds of the video that each thumbnail represents. */
const SEGMENT_LENGTH = 4
/** Seconds added to a segment's start. Exactly at the start, the video may still show an earlier frame. */
const FRAME_LENGTH = 0.05
const SEGMENTS_AHEAD = 10
/** Delay in ms after the main video's last `timeupdate` event before its current frame is captured. */
const CAPTURE_DELAY = 300

/** Creates the thumbnails for the timeline. */
export class PreviewManager {
    private readonly pictures = new Map<number, string>()
    private readonly underWay = new Map<number, Promise<string | undefined>>()
    private readonly capture = new FrameCapture()
    private readonly source: PreviewSource
    private readonly life = new AbortController()
    /**
     * Resolves when the last requested thumbnail is finished. Requested thumbnails are created one after another,
     * because they share a video element.
     */
    private lastJob: Promise<unknown> = Promise.resolve()
    private captureTimer: ReturnType<typeof setTimeout> | undefined

    constructor(
        private readonly watchedVideo: HTMLVideoElement,
        streamUrl: string,
        streamType: string,
        /** If true, thumbnails may be created in advance, and the stream is requested with `thumbnail=true`. */
        private readonly prefetches: boolean,
    ) {
        const url = prefetches ? `${streamUrl}${streamUrl.includes("?") ? "&" : "?"}thumbnail=true` : streamUrl
        this.source = new PreviewSource(url, isHlsStream(streamUrl, streamType))
        watchedVideo.requestVideoFrameCallback(() => this.source.load())
        watchedVideo.addEventListener("timeupdate", () => this.captureWatchedSoon(), { signal: this.life.signal })
    }

    /** False once it turns out that the video can't provide thumbnails. */
    get canProvideThumbnails(): boolean {
        return !this.source.cannotProvideThumbnails
    }

    /**
     * Returns the thumbnail's object URL. Undefined if it couldn't be created, in which case the next call tries again.
     */
    retrievePreviewForSegment(segmentIndex: number, prefetches = true): Promise<string | undefined> {
        const known = this.pictures.get(segmentIndex)
        const picture = known ? Promise.resolve(known) : this.makePicture(segmentIndex)
        if (prefetches && this.prefetches) {
            for (let ahead = 1; ahead <= SEGMENTS_AHEAD; ahead++) void this.makePicture(segmentIndex + ahead)
        }
        return picture
    }

    cleanup(): void {
        this.life.abort()
        clearTimeout(this.captureTimer)
        this.source.release()
        for (const picture of this.pictures.values()) URL.revokeObjectURL(picture)
        this.pictures.clear()
        this.underWay.clear()
    }

    private makePicture(segment: number): Promise<string | undefined> {
        const known = this.underWay.get(segment) ?? this.pictures.get(segment)
        if (known) return Promise.resolve(known)
        const job = this.lastJob.then(async () => {
            if (this.life.signal.aborted) return undefined
            await this.source.showMoment(segment * SEGMENT_LENGTH + FRAME_LENGTH)
            return this.keepPicture(segment, this.source.video)
        })
        const picture = this.note(segment, job)
        this.lastJob = picture
        return picture
    }

    /**
     * When playback pauses or stalls, captures the current segment's thumbnail from the main video, so that `source`
     * doesn't need to seek to that segment.
     */
    private captureWatchedSoon(): void {
        clearTimeout(this.captureTimer)
        this.captureTimer = setTimeout(() => {
            const { currentTime, seeking, readyState } = this.watchedVideo
            const segment = Math.floor(currentTime / SEGMENT_LENGTH)
            // During a seek, the video still shows the previous frame.
            if (seeking || readyState < HTMLMediaElement.HAVE_CURRENT_DATA) return
            if (this.pictures.has(segment) || this.underWay.has(segment)) return
            void this.note(segment, this.keepPicture(segment, this.watchedVideo))
        }, CAPTURE_DELAY)
    }

    private async keepPicture(segment: number, video: HTMLVideoElement): Promise<string | undefined> {
        const picture = this.pictures.get(segment) ?? (await this.capture.capture(video))
        if (!picture) return undefined
        if (this.life.signal.aborted) {
            URL.revokeObjectURL(picture)
            return undefined
        }
        this.pictures.set(segment, picture)
        return picture
    }

    private note(segment: number, job: Promise<string | undefined>): Promise<string | undefined> {
        const picture = job
            .catch((error) => {
                log.info("No preview for segment", segment, error)
                return undefined
            })
            .finally(() => this.underWay.delete(segment))
        this.underWay.set(segment, picture)
        return picture
    }
}
