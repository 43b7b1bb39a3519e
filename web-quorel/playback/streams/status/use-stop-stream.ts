import { useStore } from "jotai"
import { clientIdAtom } from "@/core/socket/socket-state"
import { endServerStreamAtom } from "@/player/state/native-player-state"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { getRequestedStreams, type PendingVideo, type PlayingTorrent } from "../stream-records"
import { builtInPlayerAtom, streamRecordsAtom } from "../stream-state"
import { useCancelVideoOnClose, useEndPendingVideo, useEndStreams } from "../use-end-streams"

/**
 * Returns a function that stops a stream, whether it's loading or already playing. This also closes the built-in player
 * if it waits for the stream or plays a video of the same kind.
 */
export function useStopStream() {
    const store = useStore()
    const endStreams = useEndStreams()
    const endPendingVideo = useEndPendingVideo()
    const cancelVideoOnClose = useCancelVideoOnClose()

    return useLatestCallback(async ({ identity }: PendingVideo | PlayingTorrent): Promise<void> => {
        const { pending, playing, debrid } = store.get(streamRecordsAtom)
        const player = store.get(builtInPlayerAtom)
        const playback = store.get(clientIdAtom) ? store.get(endServerStreamAtom) : null
        if (pending?.identity === identity) {
            // The stop request doesn't name a stream, so it also ends the player's video if that is a stream of the
            // same kind.
            const isPlayerMeant = getRequestedStreams(pending).some((kind) => kind === player?.videoFrom)
            if (player?.isWaiting) store.set(streamRecordsAtom, { type: "player-closed" })
            if (player?.isWaiting || isPlayerMeant) playback?.end()
            await endPendingVideo(pending)
        } else if (playing?.identity === identity) {
            if (!playback || player?.videoFrom !== "torrent") return void endStreams(["torrent"])
            cancelVideoOnClose()
            playback.end()
        } else if (debrid === identity && player?.videoFrom === "debrid") {
            cancelVideoOnClose()
            playback?.end()
        }
    })
}
