import { useStore } from "jotai"
import { useRef } from "react"
import type { NativePlayerPlaybackInfo } from "@/core/records/playback-info"
import { useLeavePagePlayer } from "@/playback/start/use-leave-page-player"
import { isExpected } from "@/playback/streams/stream-records"
import { streamRecordsAtom } from "@/playback/streams/stream-state"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

/**
 * Ends a page's own player for a film that the server opens by itself, and answers whether it is one. A film that this
 * page had asked for before, or one that the server tells of once more, doesn't take the place of what the user has
 * chosen since.
 */
export function useRoomForFilm(): (film: NativePlayerPlaybackInfo) => boolean {
    const store = useStore()
    const leavePagePlayer = useLeavePagePlayer()
    const lastId = useRef<string | null>(undefined)

    return useLatestCallback(({ id, media, streamType }) => {
        const isKnown = id === lastId.current || isExpected(store.get(streamRecordsAtom), streamType)
        lastId.current = id
        if (isKnown || !media?.id) return false
        leavePagePlayer(media.id, "library")
        return true
    })
}
