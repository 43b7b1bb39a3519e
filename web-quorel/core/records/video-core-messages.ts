import type { AnimeEntry, AnimeEntryEpisode } from "./anime-entry"
import type { MkvTrackInfo } from "./mkv-metadata"
import type { OnlineStreamWatchPartyParams } from "./onlinestream"
import type { SkipData, SubtitleFileTrack, VideoCorePlaybackInfo } from "./playback-info"

/**
 * "native" means that the server opened VideoCore, "web" that VideoCore is part of a page, such as the online streaming
 * page.
 */
export type VideoCorePlayerType = "native" | "web"

/** Position and state of the playback. Times are in seconds. */
export interface PlaybackPosition {
    currentTime: number
    /** NaN until the metadata has loaded. JSON encodes NaN as null. */
    duration: number
    paused: boolean
}

export interface PlaybackStatus extends PlaybackPosition {
    /** The `id` of the stream's `VideoCorePlaybackInfo`. Empty if there is no stream. */
    id: string
    clientId: string
}

export interface VideoCorePlaybackState {
    clientId: string
    playerType: VideoCorePlayerType
    playbackInfo: VideoCorePlaybackInfo
}

export interface VideoCorePlaylist {
    type: string
    episodes: AnimeEntryEpisode[]
    currentEpisode: AnimeEntryEpisode
    previousEpisode: AnimeEntryEpisode | null
    nextEpisode: AnimeEntryEpisode | null
    animeEntry: AnimeEntry
}

export interface InSightCharacter {
    /** MyAnimeList ID. */
    mal_id: number
    name: string
    images?: { webp?: { image_url?: string | null } | null } | null
}

/** Characters to show for the current episode. */
export interface InSightData {
    characters?: InSightCharacter[] | null
}

/**
 * Payloads of the events that VideoCore sends to the server, by event type. Tracks are identified by number,
 * where -1 means no track.
 */
export interface VideoCoreEvents {
    "video-loaded": { state: VideoCorePlaybackState }
    /** Sent twice in a row: first without a payload, then with one. */
    "video-loaded-metadata": PlaybackStatus | undefined
    "video-can-play": PlaybackPosition
    /** Sent regularly once the video has started, and in response to "get-status". */
    "video-status": PlaybackStatus
    "video-resumed": { currentTime: number; duration: number }
    "video-paused": PlaybackPosition
    "video-seeked": PlaybackPosition
    /** Sent when the position has reached 80% of the video. */
    "video-completed": PlaybackPosition
    "video-ended": { autoNext: boolean }
    "video-error": { error: string }
    "video-terminated": { id: string; clientId: string; playerType: VideoCorePlayerType; playbackType: string }

    "video-fullscreen": { fullscreen: boolean }
    "video-pip": { pip: boolean }
    "video-anime-4k": { option: string }
    "video-audio-track": { trackNumber: number; isHLS: boolean }
    "video-subtitle-track": { trackNumber: number; kind?: "event" | "file" }
    "video-media-caption-track": { trackIndex: number }

    "video-skip-data": { skipData: SkipData | null }
    "video-subtitle-track-content": { trackNumber: number; content: string; type: "ass" | "vtt" }
    "video-playback-state": { state: VideoCorePlaybackState | Record<string, never> }
    "video-playlist": { playlist: VideoCorePlaylist }
    "video-text-tracks": {
        textTracks: { number: number; type: "subtitles" | "captions"; label: string; language: string }[]
    }

    "subtitle-file-uploaded": { filename: string; content: string }
    "translate-text": { text: string }
    "translate-subtitle-file-track": SubtitleFileTrack
}

/**
 * Payloads of the commands that the server sends to VideoCore, by command type. `null` marks commands that need no
 * payload.
 */
export interface VideoCoreCommands {
    "set-skip-data": SkipData | null
    "get-skip-data": null
    "get-status": null
    pause: null
    resume: null
    /** Offset from the current position, in seconds. */
    seek: number
    /** New position in seconds. */
    "seek-to": number
    "set-fullscreen": boolean
    "get-fullscreen": null
    "set-pip": boolean
    "get-pip": null
    "get-anime-4k": null
    "set-subtitle-track": number
    "get-subtitle-track": null
    "get-subtitle-track-content": number
    /** Adds an empty subtitle track. The server sends its subtitles while the file plays. */
    "add-subtitle-track": MkvTrackInfo
    "add-external-subtitle-track": SubtitleFileTrack
    "set-media-caption-track": number
    "get-media-caption-track": null
    "add-media-caption-track": SubtitleFileTrack
    "set-audio-track": number
    "get-audio-track": null
    "get-text-tracks": null
    terminate: null
    "get-playback-state": null
    "show-message": { message: string; duration?: number | null }
    "get-playlist": null
    /** "previous", "next" or an AniDB episode number. */
    "play-playlist-episode": string
    "start-onlinestream-watch-party": OnlineStreamWatchPartyParams
    "translated-text": { original: string; translated: string }
    "in-sight-data": InSightData | null
}

export type VideoCoreEvent = {
    [Type in keyof VideoCoreEvents]: undefined extends VideoCoreEvents[Type]
        ? { clientId: string; type: Type; payload?: VideoCoreEvents[Type] }
        : { clientId: string; type: Type; payload: VideoCoreEvents[Type] }
}[keyof VideoCoreEvents]

export type VideoCoreCommand = {
    [Type in keyof VideoCoreCommands]: { type: Type; payload?: VideoCoreCommands[Type] | null }
}[keyof VideoCoreCommands]
