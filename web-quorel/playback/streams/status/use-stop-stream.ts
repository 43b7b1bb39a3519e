import { useStore } from "jotai"
import { useDebridCancelStream } from "@/core/api/debrid"
import { useTorrentstreamStopStream } from "@/core/api/torrentstream"
import { clientIdAtom } from "@/core/socket/socket-state"
import { endNativePlaybackAtom } from "@/player/state/native-player-state"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { debridStreamStateAtom, isServerPlayerOpenAtom } from "../stream-state"

/** Ends the stream, whether it plays, is prepared by the debrid service, or goes to a player elsewhere. */
export function useStopStream(): () => void {
    const store = useStore()
    const { mutate: stopTorrentStream } = useTorrentstreamStopStream()
    const { mutate: cancelDebridStream } = useDebridCancelStream(() => store.set(debridStreamStateAtom, undefined))

    return useLatestCallback(() => {
        const playback = store.get(endNativePlaybackAtom)
        if (playback && store.get(isServerPlayerOpenAtom) && store.get(clientIdAtom)) playback.end()
        else if (store.get(debridStreamStateAtom)) cancelDebridStream({ options: { removeTorrent: true } })
        else stopTorrentStream()
    })
}
