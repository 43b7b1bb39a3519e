import { createLogger } from "@/core/browser/logger"
import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"
import type { VideoCoreSettings } from "@/core/state/video-core-settings"
import { TypedEventTarget } from "../logic/typed-event-target"
import type { HlsAudioTrack } from "../stream/hls-tracks"
import { pickAudioTrack, pickHlsAudioTrack } from "./default-audio-track"
import { getAudioTracks, numberAudioTracks } from "./element-audio-tracks"

const log = createLogger("AUDIO")

export interface AudioManagerOptions {
    videoElement: HTMLVideoElement
    settings: VideoCoreSettings
    playbackInfo: VideoCorePlaybackInfo
    onError: (message: string) => void
    /** The next three come with an HLS stream that has voices to choose from. */
    hlsSetAudioTrack?: ((id: number) => void) | null
    hlsAudioTracks?: HlsAudioTrack[]
    hlsCurrentAudioTrack?: number
}

export interface AudioManagerEvents {
    trackchanged: { trackNumber: number }
    hlstrackchanged: { trackId: number }
}

/** Chooses the voices of a film: through the HLS player, or among the element's own tracks. */
export class AudioManager extends TypedEventTarget<AudioManagerEvents> {
    private hlsCurrentAudioTrack: number

    constructor(private readonly options: AudioManagerOptions) {
        super()
        this.hlsCurrentAudioTrack = options.hlsCurrentAudioTrack ?? -1
        const tracks = getAudioTracks(options.videoElement)
        if (!this.isHLS && tracks?.length === 0) {
            options.onError(
                "The player does not support this audio codec. Please try another file or use an external player.",
            )
            return
        }
        log.info("Audio tracks", tracks && [...tracks])
        this.selectDefaultTrack()
    }

    get isHLS(): boolean {
        return !!this.options.hlsSetAudioTrack && this.getHlsAudioTracks().length > 0
    }

    isHlsStream(): boolean {
        return this.isHLS
    }

    getHlsAudioTracks(): HlsAudioTrack[] {
        return this.options.hlsAudioTracks ?? []
    }

    /** The file's number of a track, or the HLS player's. One that there is not changes nothing; -1 is silence. */
    selectTrack(number: number): void {
        if (this.options.hlsSetAudioTrack) {
            this.options.hlsSetAudioTrack(number)
            return
        }
        const tracks = getAudioTracks(this.options.videoElement)
        if (!tracks) return
        const numbers = this.numberTracks()
        if (number !== -1 && !numbers.includes(number)) {
            log.warning("No audio track has the number", number)
            return
        }
        let hasChanged = false
        ;[...tracks].forEach((track, position) => {
            const isEnabled = numbers[position] === number
            if (track.enabled === isEnabled) return
            track.enabled = isEnabled
            hasChanged = true
        })
        // The browser is silent about changes that scripts make.
        if (hasChanged) tracks.dispatchEvent?.(new Event("change"))
        this.announce("trackchanged", { trackNumber: number })
    }

    getSelectedTrackNumberOrNull(): number | null {
        if (this.options.hlsSetAudioTrack) return this.hlsCurrentAudioTrack
        const position = [...(getAudioTracks(this.options.videoElement) ?? [])].findIndex(({ enabled }) => enabled)
        return this.numberTracks()[position] ?? null
    }

    /** Tells once more what is chosen, after the element has loaded anew. */
    syncSelectedTrack(): void {
        const trackNumber = this.getSelectedTrackNumberOrNull()
        if (trackNumber !== null) this.announce("trackchanged", { trackNumber })
    }

    onHlsTrackChange(trackId: number): void {
        this.hlsCurrentAudioTrack = trackId
        this.announce("hlstrackchanged", { trackId })
    }

    private selectDefaultTrack(): void {
        const { settings, playbackInfo } = this.options
        const languages = settings.preferredAudioLanguage
        const chosen = this.isHLS
            ? pickHlsAudioTrack(languages, this.getHlsAudioTracks())
            : pickAudioTrack(languages, playbackInfo.mkvMetadata?.audioTracks ?? [])
        if (chosen !== undefined) this.selectTrack(chosen)
    }

    /** Of the element's tracks, in their order. */
    numberTracks(): number[] {
        const { videoElement, playbackInfo } = this.options
        return numberAudioTracks(getAudioTracks(videoElement) ?? [], playbackInfo.mkvMetadata?.audioTracks ?? [])
    }
}
