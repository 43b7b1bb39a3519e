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

/** A track of text captions. `number` is its index in the list. */
export interface CaptionTrackListItem {
    number: number
    label: string
    language?: string
    selected: boolean
}
