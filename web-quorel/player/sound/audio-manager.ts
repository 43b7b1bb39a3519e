import { createLogger } from "@/core/browser/logger"
import type { MkvTrackInfo } from "@/core/records/mkv-metadata"
import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"
import type { VideoCoreSettings } from "@/core/state/video-core-settings"
import { TypedEventTarget } from "../logic/typed-event-target"
import type { TrackMemory } from "../state/track-memory"
import type { HlsAudioTrack } from "../stream/hls-tracks"
import { pickAudioTrack, pickHlsAudioTrack } from "./default-audio-track"
import { getAudioTracks, numberAudioTracks } from "./element-audio-tracks"

const log = createLogger("AUDIO")

const UNDECODABLE_SOUND =
    "The player does not support this audio codec. Please try another file or use an external player."

export interface AudioManagerOptions {
    videoElement: HTMLVideoElement
    settings: VideoCoreSettings
    playbackInfo: VideoCorePlaybackInfo
    memory?: TrackMemory
    /** Called with a message for the user if the audio can't be decoded. */
    onAudioError: (message: string) => void
    /** This and the next two members are only set for HLS streams that offer audio tracks. */
    hlsSetAudioTrack?: ((id: number) => void) | null
    hlsAudioTracks?: HlsAudioTrack[]
    hlsCurrentAudioTrack?: number
}

export interface AudioManagerEvents {
    trackchanged: { trackNumber: number }
    hlstrackchanged: { trackId: number }
}

/** Selects a video's audio track, through the HLS player or among the video element's own tracks. */
export class AudioManager extends TypedEventTarget<AudioManagerEvents> {
    private hlsCurrentAudioTrack: number

    constructor(private readonly options: AudioManagerOptions) {
        super()
        this.hlsCurrentAudioTrack = options.hlsCurrentAudioTrack ?? -1
        const tracks = getAudioTracks(options.videoElement)
        if (!this.isHLS && tracks?.length === 0) {
            options.onAudioError(UNDECODABLE_SOUND)
            return
        }
        log.info("Audio tracks", tracks && [...tracks])
        this.selectDefaultTrack()
    }

    get isHLS(): boolean {
        return !!this.options.hlsSetAudioTrack && this.getHlsAudioTracks().length > 0
    }

    /** Some browsers can only switch the audio tracks of HLS streams. */
    get canSwitch(): boolean {
        return this.isHLS || getAudioTracks(this.options.videoElement) !== undefined
    }

    isHlsStream(): boolean {
        return this.isHLS
    }

    getHlsAudioTracks(): HlsAudioTrack[] {
        return this.options.hlsAudioTracks ?? []
    }

    /**
     * Selects a track by its number in the file or its id in the HLS player. In files, -1 disables the audio, and
     * unknown numbers are ignored.
     */
    selectTrack(number: number): void {
        if (number !== -1) this.options.memory?.keep(number, this.listTracks())
        this.switchTo(number)
    }

    private switchTo(number: number): void {
        if (this.options.hlsSetAudioTrack) {
            this.options.hlsSetAudioTrack(number)
            return
        }
        const tracks = getAudioTracks(this.options.videoElement)
        if (!tracks) return
        const numbers = this.numberTracks()
        if (number !== -1 && !numbers.includes(number)) {
            if (this.getFileTracks().some((track) => track.number === number))
                this.options.onAudioError(UNDECODABLE_SOUND)
            else log.warning("No audio track has the number", number)
            return
        }
        let hasChanged = false
        ;[...tracks].forEach((track, position) => {
            const isEnabled = numbers[position] === number
            if (track.enabled === isEnabled) return
            track.enabled = isEnabled
            hasChanged = true
        })
        // Notify listeners immediately, because the browser fires this event only later.
        if (hasChanged) tracks.dispatchEvent?.(new Event("change"))
        this.announce("trackchanged", { trackNumber: number })
    }

    getSelectedTrackNumberOrNull(): number | null {
        if (this.options.hlsSetAudioTrack) return this.hlsCurrentAudioTrack
        const position = [...(getAudioTracks(this.options.videoElement) ?? [])].findIndex(({ enabled }) => enabled)
        return this.numberTracks()[position] ?? null
    }

    /** Reports the selected track again. Call this after the video element has reloaded. */
    syncSelectedTrack(): void {
        const trackNumber = this.getSelectedTrackNumberOrNull()
        if (trackNumber !== null) this.announce("trackchanged", { trackNumber })
    }

    onHlsTrackChange(trackId: number): void {
        this.hlsCurrentAudioTrack = trackId
        this.announce("hlstrackchanged", { trackId })
    }

    private selectDefaultTrack(): void {
        const languages = this.options.settings.preferredAudioLanguage
        const chosen =
            this.options.memory?.recall(this.listTracks()) ??
            (this.isHLS
                ? pickHlsAudioTrack(languages, this.getHlsAudioTracks())
                : pickAudioTrack(languages, this.getDecodableTracks()))
        if (chosen !== undefined) this.switchTo(chosen)
    }

    private listTracks() {
        return this.isHLS
            ? this.getHlsAudioTracks().map(({ id, name, language }) => ({ number: id, language, label: name }))
            : this.getDecodableTracks().map(({ number, name, language }) => ({
                  number: number ?? -1,
                  language,
                  label: name,
              }))
    }

    private getFileTracks(): MkvTrackInfo[] {
        return this.options.playbackInfo.mkvMetadata?.audioTracks ?? []
    }

    private getDecodableTracks(): MkvTrackInfo[] {
        const numbers = this.numberTracks()
        return this.getFileTracks().filter(({ number }) => numbers.includes(number ?? -1))
    }

    /** Returns the track number in the file for each of the video element's tracks. */
    numberTracks(): number[] {
        return numberAudioTracks(getAudioTracks(this.options.videoElement) ?? [], this.getFileTracks())
    }
}
