/** Chromium-only media track whose frames are written by the page. */
declare class MediaStreamTrackGenerator extends MediaStreamTrack {
    constructor(options: { kind: "video" })
    readonly writable: WritableStream<VideoFrame>
}

const WRITE_TIMEOUT = 500

export const canGenerateTracks = () => "MediaStreamTrackGenerator" in globalThis

/** Plays the engine's frames in the video element as a live media track. */
export class FrameTrack {
    private readonly track: MediaStreamTrackGenerator
    private readonly writer: WritableStreamDefaultWriter<VideoFrame>

    constructor(private readonly video: HTMLVideoElement) {
        if (!canGenerateTracks()) throw new Error("The video track generator is not available in this renderer")
        this.track = new MediaStreamTrackGenerator({ kind: "video" })
        this.writer = this.track.writable.getWriter()
        video.srcObject = new MediaStream([this.track])
        void video.play().catch(() => {})
    }

    /** Resolves to "stuck" if the video element doesn't accept the frame in time. */
    async write(frame: VideoFrame): Promise<"written" | "refused" | "stuck"> {
        for (const step of [() => this.writer.ready, () => this.writer.write(frame)]) {
            const outcome = await withinLimit(step())
            if (outcome !== "written") return outcome
        }
        return "written"
    }

    /** Writes a black frame, so that the element can play before the engine's first frame arrives. */
    async writeBlack(): Promise<void> {
        const black = new VideoFrame(new Uint8Array(16), {
            format: "RGBX",
            codedWidth: 2,
            codedHeight: 2,
            timestamp: 0,
        })
        await this.writer.write(black).finally(() => black.close())
    }

    /** Closes the track and discards frames that are still being written. */
    abort(): void {
        void this.writer.abort("mpv-vorta frame write timed out").catch(() => {})
        this.end()
    }

    close(): void {
        void this.writer.close().catch(() => {})
        this.end()
    }

    private end(): void {
        this.track.stop()
        this.video.srcObject = null
    }
}

async function withinLimit(work: Promise<unknown>): Promise<"written" | "refused" | "stuck"> {
    let timer: ReturnType<typeof setTimeout> | undefined
    const limit = new Promise<"stuck">((resolve) => {
        timer = setTimeout(resolve, WRITE_TIMEOUT, "stuck")
    })
    const done = work.then(
        () => "written" as const,
        () => "refused" as const,
    )
    return Promise.race([done, limit]).finally(() => clearTimeout(timer))
}
