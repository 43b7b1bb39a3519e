import type { AnimeEntry, AnimeEntryEpisode } from "./anime-entry"
import type { MkvTrackInfo } from "./mkv-metadata"
import type { OnlineStreamWatchPartyParams } from "./onlinestream"
import type { SkipData, SubtitleFileTrack, VideoCorePlaybackInfo } from "./playback-info"

/** What the server opened by itself, or a page of the client. */
export type VideoCorePlayerType = "native" | "web"

/** Where the playback is; times are in seconds. */
export interface PlaybackPosition {
    currentTime: number
    /** Not a number before the metadata are there, which travels as null. */
    duration: number
    paused: boolean
}

/** The same with the names of the playback and of the client. */
export interface PlaybackStatus extends PlaybackPosition {
    /** Empty without a playback. */
    id: string
    clientId: string
}

export interface VideoCorePlaybackState {
    clientId: string
    playerType: VideoCorePlayerType
    playbackInfo: VideoCorePlaybackInfo
}

/** The episodes around the one that plays. */
export interface VideoCorePlaylist {
    type: string
    episodes: AnimeEntryEpisode[]
    currentEpisode: AnimeEntryEpisode
    previousEpisode: AnimeEntryEpisode | null
    nextEpisode: AnimeEntryEpisode | null
    animeEntry: AnimeEntry
}

export interface InSightCharacter {
    /** At MyAnimeList. */
    mal_id: number
    name: string
    images?: { webp?: { image_url?: string | null } | null } | null
}

/** The characters of the episode that plays. */
export interface InSightData {
    characters?: InSightCharacter[] | null
}

/** What the built-in player tells the server. Tracks are told by number; -1 is none. */
export interface VideoCoreEvents {
    "video-loaded": { state: VideoCorePlaybackState }
    /** Comes twice, first without data. */
    "video-loaded-metadata": PlaybackStatus | undefined
    "video-can-play": PlaybackPosition
    /** Every second. */
    "video-status": PlaybackStatus
    "video-resumed": { currentTime: number; duration: number }
    "video-paused": PlaybackPosition
    "video-seeked": PlaybackPosition
    /** Most of it has been watched. */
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

/** What the server asks of the built-in player; null where no payload is read. */
export interface VideoCoreCommands {
    "set-skip-data": SkipData | null
    "get-skip-data": null
    "get-status": null
    pause: null
    resume: null
    /** By so many seconds. */
    seek: number
    /** To that second. */
    "seek-to": number
    "set-fullscreen": boolean
    "get-fullscreen": null
    "set-pip": boolean
    "get-pip": null
    "get-anime-4k": null
    "set-subtitle-track": number
    "get-subtitle-track": null
    "get-subtitle-track-content": number
    /** Its subtitles come while the file plays. */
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
    /** "previous", "next" or the AniDB number of an episode. */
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

/** The payload is missing where the server has none. */
export type VideoCoreCommand = {
    [Type in keyof VideoCoreCommands]: { type: Type; payload?: VideoCoreCommands[Type] | null }
}[keyof VideoCoreCommands]
