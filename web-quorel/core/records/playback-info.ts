import type { AnimeEntryEpisode } from "./anime-entry"
import type { AnimeMedia } from "./anime-media"
import type { LocalFile } from "./local-file"
import type { MkvMetadata, MkvSubtitleEvent } from "./mkv-metadata"
import type { OpenUnion, Received } from "./received"

/** Where a video comes from. "covena" is the library of a Covena host. */
export type PlaybackType = OpenUnion<"localfile" | "covena" | "torrent" | "debrid" | "onlinestream">

export type PlaybackStart = Received<{
    /** Seconds. */
    currentTime: number
    paused: boolean
}>

/** A subtitle track that has its own file. */
export type SubtitleFileTrack = Received<{
    index: number
    src: string
    /** Text of the subtitle file. Can be set instead of `src`. */
    content: string
    type: OpenUnion<"ass" | "ssa" | "vtt" | "srt">
    label: string
    /** Name or code of the language. */
    language: string
    default: boolean
    useLibassRenderer: boolean
}>

export type SkipInterval = Received<{
    /** Seconds. */
    interval: Received<{ startTime: number; endTime: number }>
    skipType: OpenUnion<"op" | "ed">
}>

/** Time ranges of the opening and the ending. */
export type SkipData = Received<{
    op: SkipInterval
    ed: SkipInterval
}>

/** The stream that VideoCore plays. Don't rename members, because VideoCore also sends this record to the server. */
export type VideoCorePlaybackInfo = Received<{
    /** VideoCore starts a new stream when this ID changes. */
    id: string
    playbackType: PlaybackType
    /** "native" if the video element can load the URL itself. */
    streamType: OpenUnion<"native" | "hls">
    /** Can contain "{{SERVER_URL}}", a placeholder for the server's URL. */
    streamUrl: string
    /** Path of the video file, on the server's machine or on a Covena host. */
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
    /** The `index` of the selected source in `videoSources`. */
    selectedVideoSource: number
    /** Numbers of the episodes that the stream's provider offers. */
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

/** A stream that the server opens in VideoCore. Despite the type's name, the native player (MpvCore) doesn't use it. */
export type NativePlayerPlaybackInfo = Received<{
    id: string
    /** Source of the stream. `VideoCorePlaybackInfo` calls it `playbackType`. */
    streamType: PlaybackType
    /** Can contain "{{SERVER_URL}}", a placeholder for the server's URL. */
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
    /** URL or path that the engine loads. Can contain "{{SERVER_URL}}", a placeholder for the server's URL. */
    playbackUri: string
    playbackType: PlaybackType
    /** URL from which thumbnails are created. Can contain "{{SERVER_URL}}". */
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
    /** The `index` of the selected source in `videoSources`. */
    selectedVideoSource: number
    /** Numbers of the episodes that the stream's provider offers. */
    playlistExternalEpisodeNumbers: number[]
    episode: AnimeEntryEpisode
    media: AnimeMedia
    localFile: LocalFile
}>

/** Subtitles sent while a file plays. A batch with a higher `generationId` makes earlier batches obsolete. */
export interface SubtitleEventBatch {
    events: MkvSubtitleEvent[] | null
    playbackId: string
    generationId: number
    /** Seconds. */
    seekTime: number
}

/** Commands from the server to VideoCore. Despite the type's name, the native player (MpvCore) doesn't receive them. */
export type NativePlayerEvent =
    /** The payload is the text to show until the stream is ready. */
    | { type: "open-and-await"; payload?: string | null }
    /** The payload is the error to show before the player closes. Without an error, the player closes immediately. */
    | { type: "abort-open"; payload?: string | null }
    | { type: "watch"; payload: NativePlayerPlaybackInfo }
    | { type: "subtitle-event"; payload?: SubtitleEventBatch | MkvSubtitleEvent[] | MkvSubtitleEvent | null }
    | { type: "error"; payload: { error: string } }
