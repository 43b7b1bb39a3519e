import type { StreamPlaybackType } from "@/core/records/torrent-stream"
import type { ElectronPlaybackMethod, MediaPlayback } from "../start/device-playback-settings"
import type { ForcedPlaybackMethod } from "../start/force-playback-method"

interface StreamPlaybackSituation {
    forcedMethod: ForcedPlaybackMethod | undefined
    electronPlaybackMethod: ElectronPlaybackMethod
    torrentStreamingPlayback: MediaPlayback
    externalPlayerLink: string
}

export function chooseStreamPlaybackType({
    forcedMethod,
    electronPlaybackMethod,
    torrentStreamingPlayback,
    externalPlayerLink,
}: StreamPlaybackSituation): StreamPlaybackType {
    const wantsNativePlayer = forcedMethod ? forcedMethod === "nativeplayer" : electronPlaybackMethod === "nativePlayer"
    if (wantsNativePlayer) return "nativeplayer"
    const wantsLink = (forcedMethod ?? torrentStreamingPlayback) === "externalPlayerLink"
    return wantsLink && externalPlayerLink ? "externalPlayerLink" : "default"
}
