/** How an engine is to be made. */
export interface MpvVortaMpvOptions {
    options?: { [name: string]: string }
    /** Further properties whose changes are reported. */
    observe?: string[]
    /** Configuration files that it loads. */
    config?: { files: string[] }
}

/** How large the engine is to draw: in device pixels, with the display's ratio. */
export interface MpvVortaPresenterSize {
    width: number
    height: number
    scaleFactor: number
}

export type MpvVortaTrackKind = "audio" | "subtitle" | "video"

export type MpvVortaSeekMode = "absolute+exact" | "relative+exact"

export interface MpvVortaNativeEvent {
    type: "property-change" | "file-loaded" | "playback-restart" | "shutdown" | "end-file" | (string & {})
    /** Of the property. */
    name?: string
    value?: unknown
    error?: string
    /** Why a file has ended; "eof" at its end. */
    reason?: string
}

export interface MpvVortaBridgeEvent {
    playerId: string
    event: MpvVortaNativeEvent
}

/**
 * The page's handle on the native player's engines. `create` comes first for each player, `destroy` last; what plays is
 * steered once a presenter has started.
 */
export interface MpvVortaBridge {
    /** Hears of every player. Returns what ends it. */
    onEvent(callback: (event: MpvVortaBridgeEvent) => void): () => void
    /** False when the engine was not registered. */
    create(playerId: string, options: MpvVortaMpvOptions | undefined, ownerId: string): Promise<boolean>
    cancelCreate?(playerId: string, ownerId: string): Promise<unknown>
    destroy(playerId: string, ownerId: string): Promise<unknown>

    load(playerId: string, uri: string): Promise<unknown>
    play(playerId: string): Promise<unknown>
    pause(playerId: string): Promise<unknown>
    stop(playerId: string): Promise<unknown>
    seek(playerId: string, seconds: number, mode: MpvVortaSeekMode): Promise<unknown>
    setSpeed(playerId: string, speed: number): Promise<unknown>
    setProperty(playerId: string, name: string, value: unknown): Promise<unknown>
    getProperty(playerId: string, name: string): Promise<unknown>
    observeProperty(playerId: string, name: string): Promise<unknown>
    selectTrack(playerId: string, kind: MpvVortaTrackKind, trackId: number | "no"): Promise<unknown>
    command(playerId: string, words: (string | number)[]): Promise<unknown>
    setShaders?(playerId: string, paths: string[]): Promise<unknown>

    isVideoFrameReceiverReady?(): Promise<unknown>
    startVideoPresenter(
        playerId: string,
        presenterId: string,
        size: MpvVortaPresenterSize,
        frameTransport: string,
    ): Promise<unknown>
    resizeVideoPresenter(playerId: string, presenterId: string, size: MpvVortaPresenterSize): Promise<unknown>
    suspendVideoPresenter(playerId: string, presenterId: string): Promise<unknown>
    resumeVideoPresenter(playerId: string, presenterId: string): Promise<unknown>
    stopVideoPresenter(playerId: string, presenterId: string): Promise<unknown>
}

/** The properties that an engine reports without being asked. */
export const MPV_VORTA_DEFAULT_OBSERVED = [
    "time-pos",
    "duration",
    "pause",
    "speed",
    "volume",
    "mute",
    "idle-active",
    "core-idle",
    "eof-reached",
    "demuxer-cache-state",
    "cache-buffering-state",
    "frame-drop-count",
    "decoder-frame-drop-count",
    "mistimed-frame-count",
    "vo-delayed-frame-count",
    "track-list",
    "aid",
    "sid",
    "vid",
    "sub-text",
    "sub-start",
    "sub-end",
    "sub-visibility",
    "video-params",
    "audio-params",
    "path",
    "media-title",
    "percent-pos",
    "avsync",
]

/** On every window message between the page and the engine's bridge. */
export const MPV_VORTA_SOURCE = "mpv-vorta"

interface OfPresenter {
    playerId: string
    presenterId: string
}

/** Pictures come with their bottom row first. */
export type MpvVortaWindowMessage =
    | (OfPresenter & {
          type: "video-frame"
          frameId: number
          frame: VideoFrame
          /** Milliseconds, as `sendDuration`. */
          renderDuration?: number
          sendDuration?: number
          /** Seconds in the film. */
          timePos?: number
          /** Unix milliseconds. */
          mainSendStartTime?: number
      })
    | (OfPresenter & {
          type: "video-cpu-frame-setup"
          /** Shared memory with a picture in each slot, one behind the other. */
          buffer: SharedArrayBuffer
          slotCount: number
          frameBytes: number
          width: number
          height: number
          stride: number
      })
    | (OfPresenter & {
          type: "video-cpu-frame"
          frameId: number
          bufferIndex: number
          width: number
          height: number
          stride: number
          byteLength: number
          renderDuration?: number
          timePos?: number
      })
    | (OfPresenter & { type: "video-presenter-stalled" | "video-presenter-resumed" })
    | { type: "devtools-opening"; token: unknown }
    | { type: "devtools-closed" }

/** The page's answers. */
export type MpvVortaPageMessage =
    | (OfPresenter & { type: "presentation-ack"; frameId: number })
    /** With the time in Unix milliseconds. */
    | (OfPresenter & { type: "release-video-frame"; frameId: number; releasePostTime: number })
    | { type: "devtools-ready"; token: unknown }

declare global {
    interface Window {
        readonly mpvVorta?: MpvVortaBridge
    }
}
