import type { MpvCorePlaybackInfo, SkipData } from "./playback-info"
import type { Received } from "./received"
import type { InSightData } from "./video-core-messages"

/** Where the playback is. */
export interface MpvCoreStatus {
    /** Of the playback; empty when there is none. */
    id: string
    clientId: string
    /** Seconds. */
    currentTime: number
    duration: number
    paused: boolean
}

export type MpvCoreExternalSubtitle = Received<{
    uri: string
    /** In place of `uri`. Both may hold "{{SERVER_URL}}". */
    sourceUrl: string
    /** The subtitles themselves, when there is no address. */
    content: string
    label: string
    index: number
    language: string
}>

interface CommandPayloads {
    /** What to tell the user meanwhile. */
    "open-and-await": string | null | undefined
    /** The reason, if there is one. */
    "abort-open": string | null | undefined
    watch: MpvCorePlaybackInfo
    "stream-error": Received<{ error: string }> | null | undefined
    pause: undefined
    resume: undefined
    /** Seconds from here. */
    seek: number | string
    "seek-to": number | string
    terminate: undefined
    "set-fullscreen": boolean
    "set-pip": boolean
    "set-audio-track": number
    "set-subtitle-track": number | "no"
    "add-subtitle-track": MpvCoreExternalSubtitle
    "show-message": Received<{ message: string; duration: number }>
    "get-status": undefined
    "get-playlist": undefined
    "get-skip-data": undefined
    "set-skip-data": SkipData | null
    /** "previous", "next" or an AniDB episode. */
    "play-playlist-episode": string
    "in-sight-data": InSightData | null | undefined
}

/** The server's orders to the native player. */
export type MpvCoreCommand = {
    [Type in keyof CommandPayloads]: { type: Type; payload?: CommandPayloads[Type] }
}[keyof CommandPayloads]

interface EventPayloads {
    status: MpvCoreStatus
    "playback-loaded": Pick<MpvCoreStatus, "id" | "clientId">
    "can-play": MpvCoreStatus
    "loaded-metadata": MpvCoreStatus
    seeked: MpvCoreStatus
    paused: MpvCoreStatus
    resumed: MpvCoreStatus
    completed: MpvCoreStatus
    ended: { autoNext: boolean }
    "player-error": { error: string }
    "audio-track-changed": { trackId: unknown }
    "subtitle-track-changed": { trackId: unknown }
    "pip-changed": { pip: boolean }
    "fullscreen-changed": { fullscreen: boolean }
    terminated: Pick<MpvCoreStatus, "id" | "clientId"> & { playbackType: string; reason?: string }
    "playlist-state": { playlist: null }
    "skip-data": { skipData: SkipData | null }
}

export type MpvCoreEventType = keyof EventPayloads
export type MpvCoreEventPayload<Type extends MpvCoreEventType> = EventPayloads[Type]

/** What the native player tells the server. */
export type MpvCoreEvent = {
    [Type in MpvCoreEventType]: { clientId: string; type: Type; payload: EventPayloads[Type] }
}[MpvCoreEventType]
