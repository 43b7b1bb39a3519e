/** A subtitle track as menus and the default choice read it. */
export interface SubtitleTrackListItem {
    /** Subtitles that are sent while the file plays, or a whole file. */
    type: "event" | "file"
    number: number
    label?: string
    language?: string
    languageIETF?: string
    codecID?: string
    forced: boolean
    default: boolean
}

/** A track of text captions, by its place in the list. */
export interface CaptionTrackListItem {
    number: number
    label: string
    language?: string
    selected: boolean
}
