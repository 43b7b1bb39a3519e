export interface CastDevice {
    id: string
    name: string
    host: string
    port: number
}

export interface CastSessionState {
    connected: boolean
    device: CastDevice | null
    sessionId: string | null
}

export interface CastMediaStatus {
    mediaSessionId: number
    playerState: "IDLE" | "BUFFERING" | "PLAYING" | "PAUSED"
    /** In seconds, like `duration`. */
    currentTime: number
    duration?: number
    volume?: { level: number; muted: boolean }
    idleReason?: string
}

export interface CastSubtitleEvent {
    trackNumber: number
    /** In ms, like `duration`. */
    startTime: number
    duration: number
    /** ASS dialogue text. */
    text: string
    codecID: string
    uid?: string
    layer?: number
    style?: string
    extraData?: Record<string, string>
}

export interface CastTrackInfo {
    number: number
    name: string
    language: string
    languageIETF?: string
    codecID: string
    /** The track's ASS header. */
    codecPrivate?: string
    default: boolean
    forced: boolean
}

export interface CastMediaRequest {
    streamUrl: string
    contentType: string
    title?: string
    subtitle?: string
    imageUrl?: string
    duration?: number
    serverPort?: number
}

/** Identifies the receiver application that a device has launched. */
export interface CastReceiverSession {
    sessionId: string
    transportId: string
}

export interface CastSenderStatus extends CastSessionState {
    /** The last media status entry exactly as the receiver reported it. */
    mediaStatus: unknown
}

/** Messages to the receiver page, which are sent in a custom namespace. */
export type CastSenderMessage =
    | { type: "subtitleEvents"; payload: CastSubtitleEvent[] }
    | { type: "setTracks"; payload: CastTrackInfo[] }
    | { type: "switchTrack"; payload: { trackNumber: number } }
    | { type: "fonts"; payload: string[] }
    | { type: "subtitleHeader"; payload: string }
    | { type: "disableSubtitles" }

export type CastReceiverMessage =
    | { type: "receiverReady" }
    | { type: "subtitleTrackChanged"; payload: { trackNumber: number } }
    | { type: "error"; payload: string }
