import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"
import type { VideoCoreSettings } from "@/core/state/video-core-settings"
import { TypedEventTarget } from "../logic/typed-event-target"
import type { HlsAudioTrack } from "../stream/hls-tracks"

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

export declare class AudioManager extends TypedEventTarget<AudioManagerEvents> {
    constructor(options: AudioManagerOptions)
    readonly isHLS: boolean
    selectTrack(number: number): void
    getSelectedTrackNumberOrNull(): number | null
    syncSelectedTrack(): void
    getHlsAudioTracks(): HlsAudioTrack[]
    onHlsTrackChange(id: number): void
    isHlsStream(): boolean
}
