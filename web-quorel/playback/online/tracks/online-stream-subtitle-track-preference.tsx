import { useAtomValue } from "jotai"
import { useEffect, useRef, useState } from "react"
import { onlinestreamSubtitlePreferenceByMediaAtom } from "@/core/state/onlinestream-preferences"
import { findSameTrack } from "@/player/logic/track-language"
import { mediaCaptionsManagerAtom, subtitleManagerAtom } from "@/player/state/player-managers"

/** Selects the subtitles that the user last chose for the anime. Mount this once per stream. */
export function OnlineStreamSubtitleTrackPreference({ mediaId }: { mediaId: number }): null {
    const subtitleManager = useAtomValue(subtitleManagerAtom)
    const captionsManager = useAtomValue(mediaCaptionsManagerAtom)
    const stored = useAtomValue(onlinestreamSubtitlePreferenceByMediaAtom)[mediaId]
    // Ignore what the user chooses during this stream: several tracks can have the same language and label, so restoring
    // the choice could select another one.
    const [preference] = useState(stored)
    const isRestored = useRef(false)

    useEffect(() => {
        const manager = subtitleManager ?? captionsManager
        if (!manager || !preference || isRestored.current) return
        const restore = () => {
            if (isRestored.current) return
            if ("off" in preference) {
                isRestored.current = true
                manager.setNoTrack()
                return
            }
            const tracks = manager.getTracks()
            if (tracks.length === 0) return
            isRestored.current = true
            const track = findSameTrack<(typeof tracks)[number]>(tracks, preference)
            if (track) void manager.selectTrack(track.number)
        }
        const life = new AbortController()
        // Call each manager separately, because their events have different types.
        if (subtitleManager) subtitleManager.addEventListener("tracksloaded", restore, life)
        else captionsManager?.addEventListener("tracksloaded", restore, life)
        const timer = setTimeout(restore)
        return () => {
            clearTimeout(timer)
            life.abort()
        }
    }, [subtitleManager, captionsManager, preference])

    return null
}
