import type { ErrorData, Events, LevelDetails, ManifestParsedData } from "hls.js"
import { createLogger } from "@/core/browser/logger"
import { setDurationFinal } from "../stream/growing-streams"
import type { HlsPlayer } from "../stream/hls-player"

const log = createLogger("VIDEO CORE HLS")

const MAX_RECOVERIES = 2
const CODEC_ERRORS = ["manifestIncompatibleCodecsError", "bufferIncompatibleCodecsError", "bufferAddCodecError"]

export type HlsFailure = Pick<ErrorData, "details" | "fatal" | "type" | "error">

export interface HlsPlaybackListener {
    onManifest: (manifest: ManifestParsedData, player: HlsPlayer) => void
    onLevelSwitched: (level: number) => void
    onAudioTrackSwitched: (track: number) => void
    onStalled: (failure: HlsFailure) => void
    onFatalError: (failure: HlsFailure) => void
    onMediaDetached: () => void
}

/** Plays an HLS playlist in a video element and tries to recover from media errors. */
export class HlsPlayback {
    private isSourceLoaded = false
    private isStartChosen = false
    private isRecovering = false
    private recoveries = 0
    private hasEnded = false

    constructor(
        private readonly player: HlsPlayer,
        private readonly video: HTMLVideoElement,
        streamUrl: string,
        private readonly listener: HlsPlaybackListener,
    ) {
        player.on("hlsMediaAttached" as Events.MEDIA_ATTACHED, () => {
            if (!this.isSourceLoaded) player.loadSource(streamUrl)
            this.isSourceLoaded = true
            this.isRecovering = false
        })
        player.on("hlsMediaDetached" as Events.MEDIA_DETACHED, () => {
            if (!this.isRecovering && !this.hasEnded) listener.onMediaDetached()
        })
        player.on("hlsManifestParsed" as Events.MANIFEST_PARSED, (_, data) => listener.onManifest(data, player))
        player.on("hlsLevelUpdated" as Events.LEVEL_UPDATED, (_, { details }) => this.followGrowth(details))
        player.on("hlsLevelSwitched" as Events.LEVEL_SWITCHED, () => listener.onLevelSwitched(player.currentLevel))
        player.on("hlsAudioTrackSwitched" as Events.AUDIO_TRACK_SWITCHED, () =>
            listener.onAudioTrackSwitched(player.audioTrack),
        )
        player.on("hlsFragChanged" as Events.FRAG_CHANGED, () => {
            if (this.recoveries > 0) log.success("Recovered from the media error")
            this.recoveries = 0
        })
        player.on("hlsError" as Events.ERROR, (_, data) => this.handleError(data))
        player.attachMedia(video)
    }

    end(): void {
        this.hasEnded = true
        this.player.destroy()
        setDurationFinal(this.video, true)
    }

    /**
     * By default, the HLS player starts a growing playlist near its end. That's right for broadcasts, but a video that
     * is still being transcoded must start at its beginning.
     */
    private followGrowth({ live, startSN, type }: LevelDetails): void {
        setDurationFinal(this.video, !live)
        if (this.isStartChosen) return
        this.isStartChosen = true
        if (live && (startSN === 0 || type === "EVENT")) this.player.startLoad(0)
    }

    private handleError(data: ErrorData): void {
        log.error("HLS error", data.details, data.error)
        if (this.hasEnded) return
        if (!data.fatal) {
            if (data.details === "bufferStalledError" && !isStartupBufferGap(this.video)) this.listener.onStalled(data)
            return
        }
        if (data.type === "mediaError" && !isCodecFailure(data) && this.recover()) return
        log.error("Unrecoverable HLS error")
        this.end()
        this.listener.onFatalError(data)
    }

    /**
     * Tries to recover from a media error, the second time with another audio codec. Returns false if the attempt
     * fails, or if two attempts in a row haven't helped.
     */
    private recover(): boolean {
        if (this.recoveries >= MAX_RECOVERIES) return false
        this.isRecovering = true
        this.recoveries++
        try {
            if (this.recoveries === MAX_RECOVERIES) {
                log.warning("Fatal media error, swapping audio codec and retrying")
                this.player.swapAudioCodec()
            } else {
                log.warning("Fatal media error, attempting recovery")
            }
            this.player.recoverMediaError()
            return true
        } catch (error) {
            this.isRecovering = false
            log.error("Recovery failed", error)
            return false
        }
    }
}

/** True if the browser doesn't support the stream's codecs, so that recovery attempts can't help. */
export const isCodecFailure = ({ details }: Pick<HlsFailure, "details">) => CODEC_ERRORS.includes(details)

/** Whether a stall is only a short gap before the video's first frame. The HLS player skips such gaps automatically. */
export function isStartupBufferGap({ currentTime, buffered }: Pick<HTMLVideoElement, "currentTime" | "buffered">) {
    if (currentTime < 0 || currentTime > 0.1 || buffered.length === 0) return false
    const start = buffered.start(0)
    return start > currentTime && start < 0.5 && buffered.end(0) - start > 0.05
}
