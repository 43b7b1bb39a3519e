import type { OpenUnion, Received } from "./received"

export type MkvTrackInfo = Received<{
    /** Matroska track number. Identifies the track. */
    number: number
    name: string
    /** As written in the file, such as "eng". */
    language: string
    languageIETF: string
    /** Matroska's codec ID, such as "S_TEXT/ASS". */
    codecID: string
    /** For ASS and SSA tracks: the script's header, plus one extra character at the end that must be removed. */
    codecPrivate: string
    default: boolean
    forced: boolean
}>

/** Metadata that the server read from a Matroska file. */
export type MkvMetadata = Received<{
    /** MIME type with codecs. */
    mimeCodec: string
    videoTracks: Received<{ codecID: string }>[]
    audioTracks: MkvTrackInfo[]
    subtitleTracks: MkvTrackInfo[]
    chapters: Received<{
        /** Seconds. */
        start: number
        /** In seconds. If 0 or absent, the chapter lasts until the next one, or until the end of the video. */
        end: number
        text: string
    }>[]
    attachments: Received<{
        type: OpenUnion<"font">
        filename: string
    }>[]
    tracks: Received<{ codecID: string }>[]
}>

/** A single subtitle, sent while the file plays. */
export type MkvSubtitleEvent = Received<{
    trackNumber: number
    /** Milliseconds. */
    startTime: number
    /** Milliseconds. */
    duration: number
    /** The text of an ASS dialogue line, or the image of a PGS subtitle as a data URL. */
    text: string
    codecID: string
    /** The other fields of the dialogue line, or the position and size of the image. All values are strings. */
    extraData: { [field: string]: string }
}>
