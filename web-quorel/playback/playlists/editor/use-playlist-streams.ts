/*
 * Turns three server capabilities into a list of stream types. The list follows the key order of
 * `STREAM_NAMES`, and `withWatchTypes` uses the first entry of such a list as the default.
 */
import { useMemo } from "react"
import { useHasDebridService, useHasOnlineStreaming, useHasTorrentStreaming } from "@/core/state/server-status"
import { type PlaylistStream, STREAM_NAMES } from "../playlist-episode-texts"

/** Returns the types of streams that the server offers. */
export function usePlaylistStreams(): PlaylistStream[] {
    const { hasTorrentStreaming: torrent } = useHasTorrentStreaming()
    const { hasDebridService: debrid } = useHasDebridService()
    const { hasOnlineStreaming: online } = useHasOnlineStreaming()
    // The array stays the same object until a flag changes.
    return useMemo(() => {
        const isOffered = { torrent, debrid, online }
        return (Object.keys(STREAM_NAMES) as PlaylistStream[]).filter((stream) => isOffered[stream])
    }, [torrent, debrid, online])
}
