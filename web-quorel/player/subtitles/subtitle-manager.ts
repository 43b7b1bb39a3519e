import type { MkvSubtitleEvent, MkvTrackInfo } from "@/core/records/mkv-metadata"
import type { SubtitleFileTrack, VideoCorePlaybackInfo } from "@/core/records/playback-info"
import type { VideoCoreSettings } from "@/core/state/video-core-settings"
import type { SubtitleTrackListItem } from "../logic/subtitle-track-list"
import { TypedEventTarget } from "../logic/typed-event-target"

export interface SubtitleManagerOptions {
    videoElement: HTMLVideoElement
    playbackInfo: VideoCorePlaybackInfo
    settings: VideoCoreSettings
    /** Gives the ASS text of a subtitle file. */
    fetchAndConvertToASS: (src?: string, content?: string) => Promise<string | undefined>
    /** Asks for the translation of one text, or of a whole file. */
    sendTranslateRequest: (text?: string, track?: SubtitleFileTrack) => void
    /** Null while nothing is translated. */
    translateTargetLang: string | null
    /** Signs the addresses of the file's fonts: "?token=…", or nothing. It is good for a day. */
    getFontToken: () => Promise<string>
}

export interface SubtitleManagerEvents {
    trackselected: { trackNumber: number; kind: "event" | "file" }
    trackdeselected: undefined
    trackadded: { track: SubtitleTrackListItem }
    tracksloaded: { tracks: SubtitleTrackListItem[] }
    settingsupdated: { settings: VideoCoreSettings }
    destroyed: undefined
}

export interface SubtitleFileEntry {
    info: SubtitleFileTrack
    /** ASS text, once it is loaded. */
    content?: string
}

/** What others draw from and resize: the layer with the ASS subtitles. */
export interface LibassLayer {
    readonly canvas: HTMLCanvasElement | null
    /** Without a size, to that of the video element. Ends when the subtitles are drawn at that size. */
    resize(width?: number, height?: number): Promise<void>
}

export interface PgsLayer {
    readonly canvas: HTMLCanvasElement | null
    resize(): void
}

export declare class SubtitleManager extends TypedEventTarget<SubtitleManagerEvents> {
    constructor(options: SubtitleManagerOptions)
    readonly libassRenderer: LibassLayer | null
    readonly pgsRenderer: (PgsLayer & { stop(): void }) | null
    destroy(): void
    getSelectedTrackNumberOrNull(): number | null
    getTrackContent(number: number): string | undefined
    setNoTrack(): void
    selectTrack(number: number): Promise<void>
    setTrackChangedEventListener(callback: (number: number) => void): void
    setTracksLoadedEventListener(callback: (tracks: SubtitleTrackListItem[]) => void): void
    getTracks(): SubtitleTrackListItem[]
    getTrack(number: number): SubtitleTrackListItem | undefined
    getNextTrackNumber(number: number | null): number
    updateSettings(settings: VideoCoreSettings): Promise<void>
    updateShouldTranslate(language: string | null): void
    onSubtitleEvents(events: MkvSubtitleEvent[]): Promise<void>
    setSubtitleDelay(seconds: number): Promise<void>
    getFileTrack(number: number): SubtitleFileEntry | undefined
    processEventTranslationQueue(sourceText: string, translatedText: string): void
    addFileTrack(track: SubtitleFileTrack): Promise<void>
    addEventTrack(track: MkvTrackInfo): Promise<void>
}
