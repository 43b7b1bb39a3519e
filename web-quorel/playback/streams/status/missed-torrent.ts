import { useStore } from "jotai"
import { useEffect } from "react"
import { ownPendingVideoAtom } from "../stream-state"
import { useRepeatVideoStart } from "../use-video-start"

/**
 * Time in ms that a ready torrent has to reach its player. After that, the event that starts playback counts as missed.
 */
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
