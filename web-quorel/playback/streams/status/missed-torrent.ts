import { useStore } from "jotai"
import { useEffect } from "react"
import { ownPendingVideoAtom } from "../stream-state"
import { useRepeatVideoStart } from "../use-video-start"

/** If a ready torrent hasn't opened in its player after this time in ms, the event that opens it counts as missed. */
const PATIENCE = 4000

/**
 * Requests this page's torrent again after a delay. Mounted if the torrent is ready after a connection loss but no
 * player has received it.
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
