import type { SubtitleFileTrack } from "@/core/records/playback-info"
import type { VideoCoreSettings } from "@/core/state/video-core-settings"
import type { CaptionTrackListItem } from "../logic/subtitle-track-list"
import { TypedEventTarget } from "../logic/typed-event-target"

export interface MediaCaptionsManagerOptions {
    videoElement: HTMLVideoElement
    tracks: SubtitleFileTrack[]
    settings: VideoCoreSettings
    /** Gives the WebVTT text of a subtitle file. */
    fetchAndConvertToVTT: (src?: string, content?: string) => Promise<string | undefined>
    /** Asks for the translation of a whole file. */
    sendTranslateRequest: (text?: string, track?: SubtitleFileTrack) => void
    /** Null while nothing is translated. */
    translateTargetLang: string | null
}

export interface MediaCaptionsManagerEvents {
    trackselected: { trackIndex: number }
    trackdeselected: undefined
    trackadded: { track: CaptionTrackListItem }
    tracksloaded: { tracks: CaptionTrackListItem[] }
    settingsupdated: { settings: VideoCoreSettings }
    destroyed: undefined
}

export declare class MediaCaptionsManager extends TypedEventTarget<MediaCaptionsManagerEvents> {
    constructor(options: MediaCaptionsManagerOptions)
    updateSettings(settings: VideoCoreSettings): void
    updateShouldTranslate(language: string | null): void
    setTracksLoadedEventListener(callback: (tracks: CaptionTrackListItem[]) => void): void
    setTrackChangedEventListener(callback: (number: number) => void): void
    getTracks(): CaptionTrackListItem[]
    selectTrack(number: number): Promise<void>
    addCaptionTrack(track: SubtitleFileTrack): void
    setNoTrack(): void
    renderToCanvas(context: CanvasRenderingContext2D, width: number, height: number, time: number): Promise<void>
    getSelectedTrack(): SubtitleFileTrack | undefined
    getTrack(number: number): SubtitleFileTrack | undefined
    getSelectedTrackIndexOrNull(): number | null
    getTrackContent(number: number): string | undefined
    destroy(): void
}
