import { useStore } from "jotai"
import { useDebridCancelStream } from "@/core/api/debrid"
import { useTorrentstreamStopStream } from "@/core/api/torrentstream"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import type { StreamKind } from "./stream-kinds"
import { type ComingFilm, endsWithPlayer, getRequestedStreams } from "./stream-records"
import { ownComingFilmAtom, serverPlayerAtom, streamRecordsAtom } from "./stream-state"

/** Has the server end its streams of some kinds. Answers whether it did, at least with one. */
export function useEndStreams() {
    const { mutateAsync: stopTorrent } = useTorrentstreamStopStream()
    const { mutateAsync: cancelDebrid } = useDebridCancelStream()

    return useLatestCallback(async (kinds: StreamKind[]): Promise<boolean> => {
        const ends = kinds.map((kind) =>
            kind === "torrent" ? stopTorrent() : cancelDebrid({ options: { removeTorrent: true } }),
        )
        const results = await Promise.allSettled(ends)
        return results.some(({ status }) => status === "fulfilled")
    })
}

/** Has the server end what it prepares for a film, which then doesn't come any more. */
export function useEndComingFilm() {
    const store = useStore()
    const endStreams = useEndStreams()

    return useLatestCallback(async (film: ComingFilm): Promise<void> => {
        const requested = getRequestedStreams(film)
        if (requested.length > 0 && !(await endStreams(requested))) return
        store.set(streamRecordsAtom, { type: "refused", origin: film.origin })
    })
}

/** To be called when the user closes a player, before it is closed: the server also closes players, to open the next film. */
export function useEndWithPlayer(): () => void {
    const store = useStore()
    const endComingFilm = useEndComingFilm()

    return useLatestCallback(() => {
        const film = store.get(ownComingFilmAtom)
        if (film && endsWithPlayer(film, !!store.get(serverPlayerAtom)?.isWaiting)) void endComingFilm(film)
    })
}
