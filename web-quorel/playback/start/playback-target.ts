import type { ElectronPlaybackMethod, MediaPlayback } from "./device-playback-settings"
import type { ForcedPlaybackMethod } from "./force-playback-method"

/** How a library file is played. */
export type PlaybackTarget =
    /** The server streams the file from the Covena host, and decides which player opens it. */
    | "covena"
    /** An external player on this device streams the file from the Covena host. */
    | "covenaLink"
    /** The built-in player. */
    | "nativePlayer"
    /** The page that opens the file in an external player on this device. */
    | "mediaLinks"
    /** The page that plays the file itself, either directly or transcoded. */
    | "mediastream"
    /** The media player on the server's machine. */
    | "playbackManager"

interface PlaybackSituation {
    /** Overrides this device's settings for one video. */
    forcedMethod: ForcedPlaybackMethod | undefined
    electronPlaybackMethod: ElectronPlaybackMethod
    downloadedMediaPlayback: MediaPlayback
    isOnCovenaHost: boolean
    /** Whether transcoding is enabled on the server and for this device. */
    isMediastreamActive: boolean
}

export function choosePlaybackTarget({
    forcedMethod,
    electronPlaybackMethod,
    downloadedMediaPlayback,
    isOnCovenaHost,
    isMediastreamActive,
}: PlaybackSituation): PlaybackTarget {
    const wantsLink = (forcedMethod ?? downloadedMediaPlayback) === "externalPlayerLink"
    if (isOnCovenaHost) return wantsLink ? "covenaLink" : "covena"

    const wantsNativePlayer = forcedMethod ? forcedMethod === "nativeplayer" : electronPlaybackMethod === "nativePlayer"
    if (wantsNativePlayer) return "nativePlayer"
    if (wantsLink) return "mediaLinks"
    return isMediastreamActive ? "mediastream" : "playbackManager"
}
