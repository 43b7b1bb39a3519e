import { useAtom, useAtomValue } from "jotai"
import { useEffect, useRef } from "react"
import { onlinestreamAudioTrackPreferenceByMediaAtom } from "@/core/state/onlinestream-preferences"
import { hlsAudioTracksAtom, hlsCurrentAudioTrackAtom, hlsSetAudioTrackAtom } from "@/player/state/hls-stream"
import { audioManagerAtom } from "@/player/state/player-managers"
import { findPreferredAudioTrack } from "./preferred-track"

/**
 * Selects the audio track that the user last chose for the anime, and stores later choices. Mount this once per stream.
 */
export function OnlineStreamAudioTrackPreference({ mediaId }: { mediaId: number }): null {
    const tracks = useAtomValue(hlsAudioTracksAtom)
    const current = useAtomValue(hlsCurrentAudioTrackAtom)
    const setTrack = useAtomValue(hlsSetAudioTrackAtom)
    // Null until the player has selected its default track, which must not be stored as the user's choice.
    const manager = useAtomValue(audioManagerAtom)
    const [preferences, setPreferences] = useAtom(onlinestreamAudioTrackPreferenceByMediaAtom)
    const lastSeen = useRef<number>(undefined)

    useEffect(() => {
        if (!manager || !setTrack || current === -1 || current === lastSeen.current) return
        if (lastSeen.current === undefined) {
            const preferred = findPreferredAudioTrack(tracks, preferences[mediaId])?.id ?? current
            lastSeen.current = preferred
            if (preferred !== current) setTrack(preferred)
            return
        }
        lastSeen.current = current
        const track = tracks.find(({ id }) => id === current)
        if (!track) return
        const preference = { trackId: track.id, language: track.language ?? "", name: track.name }
        setPreferences((all) => ({ ...all, [mediaId]: preference }))
    }, [manager, tracks, current, setTrack, mediaId, preferences, setPreferences])

    return null
}
