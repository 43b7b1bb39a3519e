/** A subtitle track as shown in menus and used to select the default track. */
export interface SubtitleTrackListItem {
    /** "event": the server sends the subtitles during playback. "file": a complete subtitle file. */
    type: "event" | "file"
    number: number
    label?: string
    language?: string
    languageIETF?: string
    codecID?: string
    forced: boolean
    default: boolean
}

/** A subtitle track that `MediaCaptionsManager` shows. `number` is the track's index. */
export interface CaptionTrackListItem {
    number: number
    label: string
    language?: string
    selected: boolean
}
