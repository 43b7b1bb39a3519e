import type { MpvCorePlaybackInfo, SkipData } from "./playback-info"
import type { Received } from "./received"
import type { InSightData } from "./video-core-messages"

export interface MpvCoreStatus {
    /** The `id` of the stream's `MpvCorePlaybackInfo`. Empty if there is no stream. */
    id: string
    clientId: string
    /** Seconds. */
    currentTime: number
    duration: number
    paused: boolean
}

export type MpvCoreExternalSubtitle = Received<{
    uri: string
    /** Used if `uri` is empty. Both URLs can contain "{{SERVER_URL}}", a placeholder for the server's URL. */
    sourceUrl: string
    /** Content of the subtitle file. Used if there is no URL. */
    content: string
    label: string
    index: number
    language: string
}>

interface CommandPayloads {
    /** Text to show until the stream is ready. */
    "open-and-await": string | null | undefined
    /** The error to show. Without an error, the player closes. */
    "abort-open": string | null | undefined
    watch: MpvCorePlaybackInfo
    "stream-error": Received<{ error: string }> | null | undefined
    pause: undefined
    resume: undefined
    /** Offset from the current position, in seconds. */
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
    /** "previous", "next" or an AniDB episode number. */
    "play-playlist-episode": string
    "in-sight-data": InSightData | null | undefined
}

/** Commands from the server to the native player. */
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

/** Events from the native player to the server. */
export type MpvCoreEvent = {
    [Type in MpvCoreEventType]: { clientId: string; type: Type; payload: EventPayloads[Type] }
}[MpvCoreEventType]
