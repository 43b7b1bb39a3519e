import type { Received } from "./received"

export type MediastreamStreamType = "transcode" | "direct"

/** A subtitle track that the server took out of the file. */
export type MediastreamSubtitle = Received<{
    index: number
    title: string
    language: string
    /** Its path below the server's subtitle address. */
    link: string
    extension: string
    isDefault: boolean
}>

/** What the server found in a video file. */
export type MediastreamMediaInfo = Received<{
    path: string
    /** MIME type and codecs, as a video element's type test takes them. */
    mimeCodec: string
    extension: string
    video: Received<{ mimeCodec: string }>
    audios: Received<{ mimeCodec: string }>[]
    subtitles: MediastreamSubtitle[]
    /** Names of the attached fonts. */
    fonts: string[]
}>

/** A library file, ready to be played in the page. */
export type MediastreamMediaContainer = Received<{
    streamType: MediastreamStreamType
    /** A path on the server; may be empty. */
    streamUrl: string
    mediaInfo: MediastreamMediaInfo
}>

export interface RequestMediastreamMediaContainerRequest {
    /** The file's path on the server's machine. */
    path: string
    streamType: MediastreamStreamType
    clientId: string
}
