import { useStore } from "jotai"
import { useRef } from "react"
import type { PlaybackType } from "@/core/records/playback-info"
import { isExpected } from "../streams/stream-records"
import { streamRecordsAtom } from "../streams/stream-state"
import { useLeavePagePlayer } from "./use-leave-page-player"

interface OpenedFilm {
    id: string | null | undefined
    mediaId: number | null | undefined
    type: PlaybackType | null | undefined
}

/**
 * A page's own player leaves for a film that the server opens by itself. One that this page had asked for before, or that
 * the server tells of once more, doesn't take the place of what the user has chosen since, and gets false.
 */
export function useMakeRoom(): (film: OpenedFilm) => boolean {
    const store = useStore()
    const leavePagePlayer = useLeavePagePlayer()
    const lastId = useRef<string | null>(undefined)
    return ({ id, mediaId, type }) => {
        const isKnown = id === lastId.current || isExpected(store.get(streamRecordsAtom), type)
        lastId.current = id
        if (isKnown || !mediaId) return false
        leavePagePlayer(mediaId, "library")
        return true
    }
}
