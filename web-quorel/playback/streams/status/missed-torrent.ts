import { useStore } from "jotai"
import { useEffect } from "react"
import { ownPendingVideoAtom } from "../stream-state"
import { useRepeatVideoStart } from "../use-video-start"

/** If a ready torrent hasn't opened in its player after this time in ms, the event that opens it counts as missed. */
const PATIENCE = 4000

/**
 * Requests this page's torrent stream again after a delay. Mounted while the torrent is ready, but the event that opens
 * it in the player may have been missed.
 */
export function MissedTorrent(): null {
    const store = useStore()
    const repeat = useRepeatVideoStart()
    useEffect(() => {
        const timer = setTimeout(() => {
            const video = store.get(ownPendingVideoAtom)
            if (video) void repeat(video)
        }, PATIENCE)
        return () => clearTimeout(timer)
    }, [store, repeat])
    return null
}
