import { useStore } from "jotai"
import { clientIdAtom } from "@/core/socket/socket-state"
import { endNativePlaybackAtom } from "@/player/state/native-player-state"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import type { ComingFilm, PlayingTorrent } from "../stream-records"
import { serverPlayerAtom, streamRecordsAtom } from "../stream-state"
import { useEndComingFilm, useEndStreams } from "../use-end-streams"

/**
 * Ends a stream, and with it the player that shows it or waits for it, also when the film has come since the user was
 * asked. A film from elsewhere goes on.
 */
export function useStopStream() {
    const store = useStore()
    const endStreams = useEndStreams()
    const endComingFilm = useEndComingFilm()

    return useLatestCallback(async ({ origin }: ComingFilm | PlayingTorrent): Promise<void> => {
        const { coming, playing, debrid } = store.get(streamRecordsAtom)
        const player = store.get(serverPlayerAtom)
        const playback = store.get(clientIdAtom) ? store.get(endNativePlaybackAtom) : null
        if (coming?.origin === origin) {
            if (player?.isWaiting) playback?.end()
            await endComingFilm(coming)
        } else if (playing?.origin === origin) {
            if (playback && player?.filmFrom === "torrent") playback.end()
            else await endStreams(["torrent"])
        } else if (debrid === origin && player?.filmFrom === "debrid") {
            playback?.end()
        }
    })
}
