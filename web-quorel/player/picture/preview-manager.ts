import { createLogger } from "@/core/browser/logger"
import { isHlsStream } from "../stream/stream-type"
import { FrameCapture } from "./frame-capture"
import { PreviewSource } from "./preview-source"

const log = createLogger("VIDEO CORE PREVIEWS")

/** Seconds that one picture stands for. */
const SEGMENT_LENGTH = 4
/** A frame seldom begins on the full second: just there the shot before a cut may still show. */
const FRAME_LENGTH = 0.05
const SEGMENTS_AHEAD = 10
/** The watched film has come to rest. */
const CAPTURE_DELAY = 300

/** Makes the small pictures that show what lies where on the timeline. */
export class PreviewManager {
    private readonly pictures = new Map<number, string>()
    private readonly underWay = new Map<number, Promise<string | undefined>>()
    private readonly capture = new FrameCapture()
    private readonly source: PreviewSource
    private readonly life = new AbortController()
    /** Looking ahead goes one by one: all share the element that does it. */
    private lastJob: Promise<unknown> = Promise.resolve()
    private captureTimer: ReturnType<typeof setTimeout> | undefined

    constructor(
        private readonly watchedVideo: HTMLVideoElement,
        streamUrl: string,
        streamType: string,
        /** Also says that the stream is the server's, which may know that it is only for pictures. */
        private readonly prefetches: boolean,
    ) {
        const url = prefetches ? `${streamUrl}${streamUrl.includes("?") ? "&" : "?"}thumbnail=true` : streamUrl
        this.source = new PreviewSource(url, isHlsStream(streamUrl, streamType))
        watchedVideo.requestVideoFrameCallback(() => this.source.load())
        watchedVideo.addEventListener("timeupdate", () => this.captureWatchedSoon(), { signal: this.life.signal })
    }

    /** False once the film has turned out to be one that the browser can't show. */
    get hasPictures(): boolean {
        return !this.source.isUnseeable
    }

    /** The address of the picture, or nothing when none could be made; then it can be asked for once more. */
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

    /** What the user watches needs no looking ahead. */
    private captureWatchedSoon(): void {
        clearTimeout(this.captureTimer)
        this.captureTimer = setTimeout(() => {
            const { currentTime, seeking, readyState } = this.watchedVideo
            const segment = Math.floor(currentTime / SEGMENT_LENGTH)
            // While it seeks it still shows the moment before.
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
