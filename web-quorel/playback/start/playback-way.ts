import type { ElectronPlaybackMethod, MediaPlayback } from "./device-playback-settings"
import type { ForcedPlaybackMethod } from "./force-playback-method"

/** What is started to play a file of the library. */
export type PlaybackWay =
    /** The server plays a file of its Covena host. */
    | "covena"
    /** The device's own application streams it from the Covena host. */
    | "covenaLink"
    /** The client's own player. */
    | "nativePlayer"
    /** The page that hands the file to the device's own application. */
    | "mediaLinks"
    /** The page that plays it transcoded, or as it is. */
    | "mediastream"
    /** The media player on the server's machine. */
    | "playbackManager"

interface PlaybackSituation {
    /** For this one start, in place of what the device's settings say. */
    forcedMethod: ForcedPlaybackMethod | undefined
    electronPlaybackMethod: ElectronPlaybackMethod
    downloadedMediaPlayback: MediaPlayback
    isOnCovenaHost: boolean
    /** The server transcodes, and this device makes use of it. */
    isMediastreamActive: boolean
}

export function choosePlaybackWay({
    forcedMethod,
    electronPlaybackMethod,
    downloadedMediaPlayback,
    isOnCovenaHost,
    isMediastreamActive,
}: PlaybackSituation): PlaybackWay {
    const wantsLink = (forcedMethod ?? downloadedMediaPlayback) === "externalPlayerLink"
    if (isOnCovenaHost) return wantsLink ? "covenaLink" : "covena"

    const wantsNativePlayer = forcedMethod ? forcedMethod === "nativeplayer" : electronPlaybackMethod === "nativePlayer"
    if (wantsNativePlayer) return "nativePlayer"
    if (wantsLink) return "mediaLinks"
    return isMediastreamActive ? "mediastream" : "playbackManager"
}
