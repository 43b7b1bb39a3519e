import { useStore } from "jotai"
import { useRef } from "react"
import type { PlaybackType } from "@/core/records/playback-info"
import { isExpected } from "../streams/stream-records"
import { streamRecordsAtom } from "../streams/stream-state"
import { useLeavePagePlayer } from "./use-leave-page-player"

interface OpenedVideo {
    id: string | null | undefined
    mediaId: number | null | undefined
    type: PlaybackType | null | undefined
}

/**
 * Returns a function to call when the server opens a video. If the video is new and this page didn't request it, the
 * function closes the player inside the page, if there is one, and returns true.
 */
export function useReplacePagePlayer(): (video: OpenedVideo) => boolean {
    const store = useStore()
    const leavePagePlayer = useLeavePagePlayer()
    const lastId = useRef<string | null>(undefined)
    return ({ id, mediaId, type }) => {
        const isKnown = id === lastId.current || isExpected(store.get(streamRecordsAtom), type)
        lastId.current = id
        // Don't close the page's player for a known video, because the user may have opened that player after the video
        // was requested.
        if (isKnown || !mediaId) return false
        leavePagePlayer(mediaId, "library")
        return true
    }
}
