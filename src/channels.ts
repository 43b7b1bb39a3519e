import type {
    CastDevice,
    CastMediaRequest,
    CastMediaStatus,
    CastReceiverSession,
    CastSenderStatus,
    CastSessionState,
    CastSubtitleEvent,
    CastTrackInfo,
} from "./cast/cast-types"

export type { CastMediaStatus, CastSessionState }

/** Settings of the desktop application, stored in `quorel-settings.json`. */
export interface QuorelSettings {
    minimizeToTray: boolean
    openInBackground: boolean
    openAtLaunch: boolean
    updateChannel: string
    /** The main window's last position and size while it wasn't maximized. */
    windowBounds: WindowBounds | null
    windowMaximized: boolean
    mpvVortaLogging: boolean
}

export interface WindowBounds {
    x: number
    y: number
    width: number
    height: number
}

export interface UpdateInfo {
    version: string
    releaseDate: string
    files: unknown[]
}

export interface UpdateCheck {
    updateAvailable: boolean
    updateInfo?: UpdateInfo
    updateDownloaded: boolean
}

export interface DownloadProgress {
    percent: number
    bytesPerSecond: number
    transferred: number
    total: number
}

export interface UpdateError {
    code: string
    message: string
    stack?: string
}

export interface ShaderList {
    directory: string
    shaders: { name: string; path: string }[]
}

/** One-way messages from pages to the main process. */
export interface SendChannels {
    "window:minimize": () => void
    "window:maximize": () => void
    "window:close": () => void
    "window:toggleMaximize": () => void
    "window:setFullscreen": (fullscreen: boolean) => void
    "window:hide": () => void
    "window:show": () => void
    "window:setTitleBarStyle": (style: string) => void
    "startup:renderer-ready": () => void
    "restart-server": () => void
    "kill-server": () => void
    "macos-activation-policy-accessory": () => void
    "macos-activation-policy-regular": () => void
    "restart-app": () => void
    "quit-app": () => void
}

/** Requests from pages to the main process. The page receives the handler's result or error. */
export type InvokeChannels = DesktopChannels & NativePlayerChannels & CastChannels

export interface DesktopChannels {
    "window:isMaximized": () => boolean
    "window:isMinimizable": () => boolean
    "window:isMaximizable": () => boolean
    "window:isClosable": () => boolean
    "window:isFullscreen": () => boolean
    "window:isVisible": () => boolean
    "window:getCurrentWindow": () => number | undefined
    "window:isMainWindow": () => boolean
    "get-local-server-port": () => number | undefined
    "get-skip-times-address": () => string
    "quorel:allowWebviewOrigin": (url: string) => boolean
    "clipboard:writeText": (text: string) => boolean
    "check-for-updates": () => UpdateCheck
    "install-update": () => true
    "kill-server": () => boolean
    "quorel:getSettings": () => QuorelSettings
    "quorel:setSettings": (settings: Partial<QuorelSettings>) => QuorelSettings
    "power-save-blocker:start": () => number
    "power-save-blocker:stop": (id: number) => void
}

export interface NativePlayerChannels {
    "mpvcore:create-temp-subtitle": (fileName: string, content: string) => string
    "mpvcore:write-config-file": (content: string) => string | null
    "mpvcore:create-screenshot-path": () => string
    "mpvcore:save-screenshot": (path: string, base64: string) => true
    "mpvcore:setLoggingEnabled": (enabled: boolean) => boolean
    "mpvcore:export-logs": () => string
    "mpvcore:get-anime4k-directory": () => ShaderList
    "mpvcore:scan-anime4k-directory": (directory?: string) => ShaderList
    "mpvcore:open-anime4k-directory": (directory?: string) => true
}

export interface CastChannels {
    "cast:discover": () => void
    "cast:stopDiscovery": () => void
    "cast:getDevices": () => CastDevice[]
    "cast:connect": (deviceId: string) => CastReceiverSession
    "cast:disconnect": () => void
    "cast:getStatus": () => CastSenderStatus
    "cast:loadMedia": (media: CastMediaRequest) => number
    "cast:play": () => void
    "cast:pause": () => void
    "cast:stop": () => void
    "cast:seek": (time: number) => void
    "cast:setVolume": (level: number) => void
    "cast:setMuted": (muted: boolean) => void
    "cast:sendSubtitleEvents": (events: CastSubtitleEvent[]) => void
    "cast:sendSubtitleTracks": (tracks: CastTrackInfo[]) => void
    "cast:switchSubtitleTrack": (trackNumber: number) => void
    "cast:sendFonts": (urls: string[], serverPort?: number) => void
    "cast:sendSubtitleHeader": (header: string) => void
    "cast:disableSubtitles": () => void
    "cast:getLanIP": () => string
}

/** Events from the main process to the main window's page. Only "crash" goes to the crash window's page. */
export interface EventChannels {
    crash: (message: string, options?: { isRendererCrash?: boolean }) => void
    "window:minimized": () => void
    "window:hidden": () => void
    /** Sent when the window is shown, restored or focused. */
    "window:shown": () => void
    "window:maximized": () => void
    "window:unmaximized": () => void
    "window:fullscreen": (fullscreen: boolean) => void
    "update-available": (update: UpdateInfo) => void
    "update-downloaded": (update: UpdateInfo) => void
    "download-progress": (progress: DownloadProgress) => void
    "update-error": (error: UpdateError) => void
    "cast:deviceFound": (device: CastDevice) => void
    "cast:sessionUpdate": (state: CastSessionState) => void
    "cast:mediaStatus": (status: CastMediaStatus) => void
    "cast:receiverReady": () => void
    "cast:error": (error: unknown) => void
}

/** Channels that pages may subscribe to. The main process doesn't use all of them. */
export const SUBSCRIBABLE_CHANNELS = [
    "message",
    "crash",
    "window:minimized",
    "window:hidden",
    "window:shown",
    "window:maximized",
    "window:unmaximized",
    "window:fullscreen",
    "update-downloaded",
    "update-error",
    "update-available",
    "download-progress",
    "window:currentWindow",
    "window:isMainWindow",
    "cast:deviceFound",
    "cast:sessionUpdate",
    "cast:mediaStatus",
    "cast:receiverReady",
    "cast:error",
] as const

export const EMITTABLE_CHANNELS = [
    "restart-server",
    "kill-server",
    "macos-activation-policy-accessory",
    "macos-activation-policy-regular",
] as const satisfies (keyof SendChannels)[]

export const SENDABLE_CHANNELS = ["restart-app", "quit-app"] as const satisfies (keyof SendChannels)[]

const send = <Channel extends keyof SendChannels>(channel: Channel) => ({ form: "send", channel }) as const
const invoke = <Channel extends keyof InvokeChannels>(channel: Channel) => ({ form: "invoke", channel }) as const

/** The functions of `desktopBridge` that have a fixed channel. */
export const BRIDGE_OPERATIONS = {
    window: {
        minimize: send("window:minimize"),
        maximize: send("window:maximize"),
        close: send("window:close"),
        isMaximized: invoke("window:isMaximized"),
        isMinimizable: invoke("window:isMinimizable"),
        isMaximizable: invoke("window:isMaximizable"),
        isClosable: invoke("window:isClosable"),
        isFullscreen: invoke("window:isFullscreen"),
        setFullscreen: send("window:setFullscreen"),
        toggleMaximize: send("window:toggleMaximize"),
        hide: send("window:hide"),
        show: send("window:show"),
        isVisible: invoke("window:isVisible"),
        setTitleBarStyle: send("window:setTitleBarStyle"),
        getCurrentWindow: invoke("window:getCurrentWindow"),
        isMainWindow: invoke("window:isMainWindow"),
    },
    localServer: {
        getPort: invoke("get-local-server-port"),
        getSkipTimesAddress: invoke("get-skip-times-address"),
        allowWebviewOrigin: invoke("quorel:allowWebviewOrigin"),
    },
    startup: { ready: send("startup:renderer-ready") },
    clipboard: { writeText: invoke("clipboard:writeText") },
    checkForUpdates: invoke("check-for-updates"),
    installUpdate: invoke("install-update"),
    killServer: invoke("kill-server"),
    quorelSettings: { get: invoke("quorel:getSettings"), set: invoke("quorel:setSettings") },
    mpvCore: {
        createTempSubtitle: invoke("mpvcore:create-temp-subtitle"),
        writeConfigFile: invoke("mpvcore:write-config-file"),
        createScreenshotPath: invoke("mpvcore:create-screenshot-path"),
        saveScreenshot: invoke("mpvcore:save-screenshot"),
        setLoggingEnabled: invoke("mpvcore:setLoggingEnabled"),
        exportLogs: invoke("mpvcore:export-logs"),
        getAnime4KDirectory: invoke("mpvcore:get-anime4k-directory"),
        scanAnime4KDirectory: invoke("mpvcore:scan-anime4k-directory"),
        openAnime4KDirectory: invoke("mpvcore:open-anime4k-directory"),
    },
    powerSaveBlocker: { start: invoke("power-save-blocker:start"), stop: invoke("power-save-blocker:stop") },
    cast: {
        discover: invoke("cast:discover"),
        stopDiscovery: invoke("cast:stopDiscovery"),
        getDevices: invoke("cast:getDevices"),
        connect: invoke("cast:connect"),
        disconnect: invoke("cast:disconnect"),
        getStatus: invoke("cast:getStatus"),
        loadMedia: invoke("cast:loadMedia"),
        play: invoke("cast:play"),
        pause: invoke("cast:pause"),
        stop: invoke("cast:stop"),
        seek: invoke("cast:seek"),
        setVolume: invoke("cast:setVolume"),
        setMuted: invoke("cast:setMuted"),
        sendSubtitleEvents: invoke("cast:sendSubtitleEvents"),
        sendSubtitleTracks: invoke("cast:sendSubtitleTracks"),
        switchSubtitleTrack: invoke("cast:switchSubtitleTrack"),
        sendFonts: invoke("cast:sendFonts"),
        sendSubtitleHeader: invoke("cast:sendSubtitleHeader"),
        disableSubtitles: invoke("cast:disableSubtitles"),
        getLanIP: invoke("cast:getLanIP"),
    },
} as const

type Operation<Entry> = Entry extends { form: "send"; channel: infer Channel extends keyof SendChannels }
    ? SendChannels[Channel]
    : Entry extends { form: "invoke"; channel: infer Channel extends keyof InvokeChannels }
      ? (...args: Parameters<InvokeChannels[Channel]>) => Promise<ReturnType<InvokeChannels[Channel]>>
      : { readonly [Member in keyof Entry]: Operation<Entry[Member]> }

export type BridgeOperations = Operation<typeof BRIDGE_OPERATIONS>

/** The API that the preload script adds to the page's `window`. Only present in the desktop application. */
export interface DesktopBridge extends BridgeOperations {
    /** "darwin", "win32" or "linux". */
    readonly platform: string
    /** Returns a function that removes this listener, or undefined if pages may not subscribe to the channel. */
    on<Channel extends keyof EventChannels>(
        channel: Channel,
        listener: EventChannels[Channel],
    ): (() => void) | undefined
    emit(channel: (typeof EMITTABLE_CHANNELS)[number], data?: unknown): void
    send(channel: (typeof SENDABLE_CHANNELS)[number], ...args: unknown[]): void
}

declare global {
    interface Window {
        readonly desktopBridge?: DesktopBridge
        readonly __isDesktopApp__?: true
    }
}
