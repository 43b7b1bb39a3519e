import type { VideoCorePlaybackInfo } from "@/core/records/playback-info"
import { TypedEventTarget } from "../logic/typed-event-target"
import type { MediaCaptionsManager } from "../subtitles/media-captions-manager"
import type { SubtitleManager } from "../subtitles/subtitle-manager"

export interface PipManagerEvents {
    enteredpip: { pipElement: HTMLVideoElement }
    exitedpip: undefined
    toggledpip: { enabled: boolean }
    error: { error: string }
    destroyed: undefined
}

export declare class PipManager extends TypedEventTarget<PipManagerEvents> {
    constructor(onPipElementChange: (element: HTMLVideoElement | null) => void)
    readonly isPip: boolean
    setVideo(video: HTMLVideoElement, playbackInfo: VideoCorePlaybackInfo): void
    setSubtitleManager(manager: SubtitleManager | null): void
    setMediaCaptionsManager(manager: MediaCaptionsManager | null): void
    togglePip(enable?: boolean): Promise<void>
    exitPip(): Promise<void>
    enterPip(): Promise<void>
    destroy(): void
}
