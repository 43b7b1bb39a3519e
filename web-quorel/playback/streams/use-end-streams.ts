import { useStore } from "jotai"
import { useDebridCancelStream } from "@/core/api/debrid"
import { useTorrentstreamStopStream } from "@/core/api/torrentstream"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import type { StreamKind } from "./stream-kinds"
import { type ComingFilm, getRequestedStreams } from "./stream-records"
import { streamRecordsAtom } from "./stream-state"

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
        store.set(streamRecordsAtom, { type: "over", origin: film.origin })
    })
}
