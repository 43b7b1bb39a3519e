import { useDebridCancelStream } from "@/core/api/debrid"
import { useTorrentstreamStopStream } from "@/core/api/torrentstream"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import type { StreamKind } from "./stream-kinds"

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
