import type { OrOther, Received } from "./received"

export type MkvTrackInfo = Received<{
    /** Matroska's track number, which names the track in every player message. */
    number: number
    name: string
    /** As the file says it, such as "eng". */
    language: string
    languageIETF: string
    /** Matroska's codec id, such as "S_TEXT/ASS". */
    codecID: string
    /** For an ASS or SSA track the script's header, with one character too many at its end. */
    codecPrivate: string
    default: boolean
    forced: boolean
}>

/** What the server read from a Matroska file. */
export type MkvMetadata = Received<{
    /** MIME type with codecs. */
    mimeCodec: string
    videoTracks: Received<{ codecID: string }>[]
    audioTracks: MkvTrackInfo[]
    subtitleTracks: MkvTrackInfo[]
    chapters: Received<{
        /** Seconds. */
        start: number
        /** Seconds; 0 or absent: the next chapter's start. */
        end: number
        text: string
    }>[]
    attachments: Received<{
        type: OrOther<"font">
        filename: string
    }>[]
    tracks: Received<{ codecID: string }>[]
}>

/** One subtitle, sent while the file plays. */
export type MkvSubtitleEvent = Received<{
    trackNumber: number
    /** Milliseconds. */
    startTime: number
    /** Milliseconds. */
    duration: number
    /** The text of an ASS dialogue line, or the image of a PGS track as a data URL. */
    text: string
    codecID: string
    /** The other fields of the dialogue line, or the image's place and size; all written as text. */
    extraData: { [field: string]: string }
}>
