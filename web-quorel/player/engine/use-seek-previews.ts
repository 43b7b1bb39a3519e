import { useStore } from "jotai"
import { startTransition, useEffect } from "react"
import { createLogger } from "@/core/browser/logger"
import { PreviewManager } from "../picture/preview-manager"
import { previewManagerAtom } from "../state/player-managers"

const log = createLogger("VIDEO CORE")

interface PreviewedStream {
    video: HTMLVideoElement | null
    /** Of the playback whose metadata are there. */
    loadedId: string | null
    streamUrl: string | undefined
    streamType: string
    /** Pictures are also made ahead of where the pointer is. */
    prefetches: boolean
}

/** Each stream has its own maker of the small pictures over the timeline. */
export function useSeekPreviews({ video, loadedId, streamUrl, streamType, prefetches }: PreviewedStream): void {
    const player = useStore()
    useEffect(() => {
        if (!video || !loadedId || !streamUrl) return
        log.info("Initializing preview manager")
        const manager = new PreviewManager(video, streamUrl, streamType, prefetches)
        startTransition(() => player.set(previewManagerAtom, manager))
        return () => {
            manager.cleanup()
            player.set(previewManagerAtom, (current) => (current === manager ? null : current))
        }
    }, [player, video, loadedId, streamUrl, streamType, prefetches])
}
