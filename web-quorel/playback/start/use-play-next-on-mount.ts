import { useEffect } from "react"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { usePlayNext } from "./use-play-next"

/** The page that was opened to play comes to rest first. */
const DELAY = 500

export interface PlayNextOnMountOptions {
    mediaId: number | null | undefined
    /** Plays the episode that comes next. */
    onPlay: () => void
}

/** A view of the anime's episodes plays the next one when that is what its page was opened for. */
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
