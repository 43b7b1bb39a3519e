import { useEffect } from "react"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { usePlayNext } from "./use-play-next"

/** Delay in ms before playback starts, so that the page can finish opening first. */
const DELAY = 500

export interface PlayNextOnMountOptions {
    mediaId: number | null | undefined
    onPlay: () => void
}

/** Calls `onPlay` once if the anime's page was opened to play the next episode. */
export function usePlayNextOnMount({ mediaId, onPlay }: PlayNextOnMountOptions, enabled = true): void {
    const { playNext, resetPlayNext } = usePlayNext()
    const play = useLatestCallback(onPlay)
    const isAskedFor = enabled && !!mediaId && playNext === mediaId

    useEffect(() => {
        if (!isAskedFor) return
        const timer = setTimeout(() => {
            resetPlayNext()
            play()
        }, DELAY)
        return () => clearTimeout(timer)
    }, [isAskedFor, resetPlayNext, play])
}
