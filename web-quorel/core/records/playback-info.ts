import type { AnimeEntryEpisode } from "./anime-entry"
import type { AnimeMedia } from "./anime-media"
import type { LocalFile } from "./local-file"
import type { MkvMetadata, MkvSubtitleEvent } from "./mkv-metadata"
import type { OrOther, Received } from "./received"

/** Where a stream comes from. */
export type PlaybackType = OrOther<"localfile" | "covena" | "torrent" | "debrid" | "onlinestream">

export type PlaybackStart = Received<{
    /** Seconds. */
    currentTime: number
    paused: boolean
}>

/** A whole subtitle file. */
export type SubtitleFileTrack = Received<{
    index: number
    src: string
    /** The file's text, when it comes along. */
    content: string
    type: OrOther<"ass" | "ssa" | "vtt" | "srt">
    label: string
    /** A name or a code. */
    language: string
    default: boolean
    useLibassRenderer: boolean
}>

export type SkipInterval = Received<{
    /** Seconds. */
    interval: Received<{ startTime: number; endTime: number }>
    skipType: OrOther<"op" | "ed">
}>

/** Where the opening and the ending are. */
export type SkipData = Received<{
    op: SkipInterval
    ed: SkipInterval
}>

/** A stream for the built-in player. It goes back to the server inside the player's events. */
export type VideoCorePlaybackInfo = Received<{
    /** A new id is a new stream. */
    id: string
    playbackType: PlaybackType
    /** Whether the video element loads the address itself. */
    streamType: OrOther<"native" | "hls">
    /** "{{SERVER_URL}}" in it stands for the server's address. */
    streamUrl: string
    /** On the server's machine. */
    streamPath: string
    mkvMetadata: MkvMetadata
    subtitleTracks: SubtitleFileTrack[]
    libassFonts: Received<{ src: string }>[]
    media: AnimeMedia
    episode: AnimeEntryEpisode
    localFile: LocalFile
    initialState: PlaybackStart
    disableRestoreFromContinuity: boolean
    videoSources: Received<{
        index: number
        label: string
        src: string
        resolution: string
    }>[]
    /** An index into `videoSources`. */
    selectedVideoSource: number
    /** The episodes that the external source offers. */
    playlistExternalEpisodeNumbers: number[]
    onlinestreamParams: Received<{
        mediaId: number
        episodeNumber: number
        provider: string
        dubbed: boolean
        server: string
        quality: string
    }>
}>

/** A stream that the server opens in the built-in player. */
export type NativePlayerPlaybackInfo = Received<{
    id: string
    /** Where the stream comes from: the built-in player calls that `playbackType`. */
    streamType: PlaybackType
    /** "{{SERVER_URL}}" in it stands for the server's address. */
    streamUrl: string
    streamPath: string
    mkvMetadata: MkvMetadata
    subtitleTracks: SubtitleFileTrack[]
    media: AnimeMedia
    episode: AnimeEntryEpisode
    localFile: LocalFile
}>

/** A stream that the server opens in the native player. */
export type MpvCorePlaybackInfo = Received<{
    id: string
    /** The address or path that the engine loads; "{{SERVER_URL}}" in it stands for the server's address. */
    playbackUri: string
    playbackType: PlaybackType
    /** Where thumbnails are made from; absent when no stream plays. May hold "{{SERVER_URL}}". */
    streamUrl: string
    streamPath: string
    mimeType: string
    initialState: PlaybackStart
    isCovenaWatchParty: boolean
    videoSources: Received<{
        index: number
        url: string
        resolution: string
        label: string
    }>[]
    /** An index into `videoSources`. */
    selectedVideoSource: number
    /** The episodes that the external source offers. */
    playlistExternalEpisodeNumbers: number[]
    episode: AnimeEntryEpisode
    media: AnimeMedia
    localFile: LocalFile
}>

/** Subtitles of a file that plays. After each jump in the file a new generation begins, which makes the older ones void. */
export interface SubtitleEventBatch {
    events: MkvSubtitleEvent[] | null
    playbackId: string
    generationId: number
    /** Seconds. */
    seekTime: number
}

/** The server's orders to the built-in player. */
export type NativePlayerEvent =
    /** With what to tell the user meanwhile. */
    | { type: "open-and-await"; payload?: string | null }
    /** With the reason, if there is one. */
    | { type: "abort-open"; payload?: string | null }
    | { type: "watch"; payload: NativePlayerPlaybackInfo }
    | { type: "subtitle-event"; payload?: SubtitleEventBatch | MkvSubtitleEvent[] | MkvSubtitleEvent | null }
    | { type: "error"; payload: { error: string } }
