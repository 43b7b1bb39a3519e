import { useAtomValue } from "jotai"
import { useState } from "react"
import { mpvCoreStateAtom } from "@/core/state/mpv-core"
import { useSeekPreviews } from "@/player/engine/use-seek-previews"
import { resolveStreamAddress } from "@/player/stream/stream-address"

/** Creates the timeline's thumbnails from a separate video, because the engine can only show the current position. */
export function useVideoPreviews(): void {
    const { id, streamUrl, playbackType } = useAtomValue(mpvCoreStateAtom).playbackInfo ?? {}
    // `useSeekPreviews` also captures frames from the playing video element. MpvCore plays on a canvas, so pass an
    // element that never plays.
    const [video] = useState(() => document.createElement("video"))
    useSeekPreviews({
        video,
        loadedId: id ?? null,
        streamUrl: streamUrl ? resolveStreamAddress(streamUrl) : undefined,
        streamType: streamUrl && /\.m3u8|\/hls\//.test(streamUrl) ? "hls" : "direct",
        prefetches: playbackType !== "onlinestream",
    })
}
