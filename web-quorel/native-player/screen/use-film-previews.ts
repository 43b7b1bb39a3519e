import { useAtomValue } from "jotai"
import { useState } from "react"
import { mpvCoreStateAtom } from "@/core/state/mpv-core"
import { useSeekPreviews } from "@/player/engine/use-seek-previews"
import { resolveStreamAddress } from "@/player/stream/stream-address"

/** The pictures over the timeline come from a film of their own: the engine's can't be looked ahead in. */
export function useFilmPreviews(): void {
    const { id, streamUrl, playbackType } = useAtomValue(mpvCoreStateAtom).playbackInfo ?? {}
    // Nobody watches it, so nothing is taken from it.
    const [video] = useState(() => document.createElement("video"))
    useSeekPreviews({
        video,
        loadedId: id ?? null,
        streamUrl: streamUrl ? resolveStreamAddress(streamUrl) : undefined,
        streamType: streamUrl && /\.m3u8|\/hls\//.test(streamUrl) ? "hls" : "direct",
        prefetches: playbackType !== "onlinestream",
    })
}
