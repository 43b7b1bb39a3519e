import { createLogger } from "@/core/browser/logger"
import { toast } from "@/core/browser/toast"
import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"
import { PGS_CODEC } from "./embedded-subtitle-track"
import { LibassLayer } from "./libass-layer"
import { PgsRenderer } from "./pgs-renderer"
import { listVideoFonts } from "./video-fonts"

const log = createLogger("VIDEO CORE SUBTITLES")

/** The renderers for the subtitles of one playback: libass, and another one for images if the video has PGS tracks. */
export class SubtitleRenderers {
    libass: LibassLayer | null = null
    pgs: PgsRenderer | null = null
    private readonly life = new AbortController()
    private starting: Promise<void> | undefined

    constructor(
        private readonly video: HTMLVideoElement,
        private readonly playbackInfo: VideoCorePlaybackInfo,
        private readonly getFontToken: () => Promise<string>,
        private delay: number,
    ) {}

    /** Starts the renderers once, even if called repeatedly. After a failure, the next call tries again. */
    start(): Promise<void> {
        this.starting ??= this.create().finally(() => {
            if (!this.libass) this.starting = undefined
        })
        return this.starting
    }

    /** Delays the subtitles by this many seconds. */
    setDelay(seconds: number): void {
        this.delay = seconds
        this.libass?.setTimeOffset(-seconds)
        this.pgs?.setTimeOffset(-seconds)
    }

    destroy(): void {
        this.life.abort()
        this.libass = null
        this.pgs?.destroy()
        this.pgs = null
    }

    private async create(): Promise<void> {
        const { signal } = this.life
        if (signal.aborted) return
        const hasPictureSubtitles = this.playbackInfo.mkvMetadata?.tracks?.some(({ codecID }) => codecID === PGS_CODEC)
        if (hasPictureSubtitles) this.pgs ??= new PgsRenderer({ videoElement: this.video })
        try {
            const layer = await LibassLayer.start(this.video, signal)
            if (signal.aborted) return
            this.libass = layer
            void this.addVideoFonts(layer)
        } catch (error) {
            if (signal.aborted) return
            log.error("Error initializing libass renderer", error)
            toast.error(`Error initializing libass renderer: ${error}`)
        }
        this.setDelay(this.delay)
    }

    /** Adds the video's fonts. Subtitles can appear before the fonts have loaded. */
    private async addVideoFonts(layer: LibassLayer): Promise<void> {
        try {
            for (const font of await listVideoFonts(this.playbackInfo, this.getFontToken)) layer.addFont(font)
        } catch (error) {
            log.error("Error loading the video's fonts", error)
        }
    }
}
