import { useStore } from "jotai"
import { clientIdAtom } from "@/core/socket/socket-state"
import { endNativePlaybackAtom } from "@/player/state/native-player-state"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { type ComingFilm, getRequestedStreams, type PlayingTorrent } from "../stream-records"
import { serverPlayerAtom, streamRecordsAtom } from "../stream-state"
import { useEndStreams } from "../use-end-streams"

/** Ends a stream, and with it the player that shows it or waits for it. A film from elsewhere goes on. */
export function useStopStream() {
    const store = useStore()
    const endStreams = useEndStreams()

    return useLatestCallback(async (stream: ComingFilm | PlayingTorrent): Promise<void> => {
        const player = store.get(serverPlayerAtom)
        const playback = store.get(clientIdAtom) ? store.get(endNativePlaybackAtom) : null
        if (stream.phase === "playing") {
            if (playback && player?.filmFrom === "torrent") playback.end()
            else await endStreams(["torrent"])
            return
        }
        if (player?.isLoading && !player.filmId) playback?.end()
        const requested = getRequestedStreams(stream)
        if (requested.length > 0 && !(await endStreams(requested))) return
        store.set(streamRecordsAtom, { type: "over", start: stream.start })
    })
}
