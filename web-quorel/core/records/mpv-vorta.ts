/** Options for `MpvVortaBridge.create`. */
export interface MpvVortaMpvOptions {
    options?: { [name: string]: string }
    /** Names of mpv properties whose changes are reported, in addition to `MPV_VORTA_DEFAULT_OBSERVED`. */
    observe?: string[]
    config?: { files: string[] }
}

/** Size at which the engine renders, in device pixels, and the display's scale factor. */
export interface MpvVortaPresenterSize {
    width: number
    height: number
    scaleFactor: number
}

export type MpvVortaTrackKind = "audio" | "subtitle" | "video"

export type MpvVortaSeekMode = "absolute+exact" | "relative+exact"

export interface MpvVortaNativeEvent {
    type: "property-change" | "file-loaded" | "playback-restart" | "shutdown" | "end-file" | (string & {})
    /** Name of the property that changed. */
    name?: string
    value?: unknown
    error?: string
    /** Why playback of the file ended. "eof" if it played to the end. */
    reason?: string
}

export interface MpvVortaBridgeEvent {
    playerId: string
    event: MpvVortaNativeEvent
}

/**
 * Lets the page control libmpv, through `window.mpvVorta`. For each player, call `create`, then `startVideoPresenter`,
 * then the playback methods, and finally `destroy`.
 */
export interface MpvVortaBridge {
    /** `callback` receives the events of all players. Returns a function that removes the listener. */
    onEvent(callback: (event: MpvVortaBridgeEvent) => void): () => void
    /** Resolves to false if no engine was created for the player. */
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

/** Names of the mpv properties whose changes every engine reports. */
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

/** Value of `source` in all window messages between the page and the engine's bridge. */
export const MPV_VORTA_SOURCE = "mpv-vorta"

interface OfPresenter {
    playerId: string
    presenterId: string
}

/**
 * Messages from the engine's bridge to the page. Frames are upside down: their first row of pixels is the bottom one.
 */
export type MpvVortaWindowMessage =
    | (OfPresenter & {
          type: "video-frame"
          frameId: number
          frame: VideoFrame
          /** Milliseconds. */
          renderDuration?: number
          /** Milliseconds. */
          sendDuration?: number
          /** Position in the video, in seconds. */
          timePos?: number
          /** Unix time in milliseconds. */
          mainSendStartTime?: number
      })
    | (OfPresenter & {
          type: "video-cpu-frame-setup"
          /** Shared memory, divided into slots of `frameBytes` bytes that hold one frame each. */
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

/** Messages from the page to the engine's bridge. */
export type MpvVortaPageMessage =
    | (OfPresenter & { type: "presentation-ack"; frameId: number })
    /** `releasePostTime` is a Unix time in milliseconds. */
    | (OfPresenter & { type: "release-video-frame"; frameId: number; releasePostTime: number })
    | { type: "devtools-ready"; token: unknown }

declare global {
    interface Window {
        readonly mpvVorta?: MpvVortaBridge
    }
}
