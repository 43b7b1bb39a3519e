import { useStore } from "jotai"
import { startTransition, useEffect } from "react"
import { createLogger } from "@/core/browser/logger"
import { PreviewManager } from "../picture/preview-manager"
import { previewManagerAtom } from "../state/player-managers"

const log = createLogger("VIDEO CORE")

interface PreviewedStream {
    video: HTMLVideoElement | null
    /** Id of the playback whose metadata is loaded. */
    loadedId: string | null
    streamUrl: string | undefined
    streamType: string
    /** Whether thumbnails may be created before the user needs them. False for online streams. */
    prefetches: boolean
}

/** Creates a manager for the timeline's thumbnails whenever a stream has loaded. */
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
