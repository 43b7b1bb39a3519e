import type { Received } from "./received"

export type MediastreamStreamType = "transcode" | "direct"

/** A subtitle track that the server extracted from the video file. */
export type MediastreamSubtitle = Received<{
    index: number
    title: string
    language: string
    /** The part of the track's URL that follows "/subs". */
    link: string
    extension: string
    isDefault: boolean
}>

/** Information that the server read from a video file. */
export type MediastreamMediaInfo = Received<{
    path: string
    /** MIME type with codecs, in the form that `canPlayType()` accepts. */
    mimeCodec: string
    extension: string
    video: Received<{ mimeCodec: string }>
    audios: Received<{ mimeCodec: string }>[]
    subtitles: MediastreamSubtitle[]
    /** Names of the fonts that are attached to the video file. */
    fonts: string[]
}>

/** The server's response to a request to stream a library file. */
export type MediastreamMediaContainer = Received<{
    streamType: MediastreamStreamType
    /** Path relative to the server's base URL. If empty, playback doesn't start. */
    streamUrl: string
    mediaInfo: MediastreamMediaInfo
}>

export interface RequestMediastreamMediaContainerRequest {
    /** The file's path on the server's machine. */
    path: string
    streamType: MediastreamStreamType
    clientId: string
}
