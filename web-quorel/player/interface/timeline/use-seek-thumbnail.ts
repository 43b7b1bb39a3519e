import { useAtomValue } from "jotai"
import { useEffect, useState } from "react"
import { createLogger } from "@/core/browser/logger"
import { previewManagerAtom } from "../../state/player-managers"

const log = createLogger("VIDEO CORE TIMELINE")

/** Seconds of video that one thumbnail represents. Must be the same as in `PreviewManager`. */
const SEGMENT_LENGTH = 4
/**
 * Delay in ms before a thumbnail is requested, so that none is requested for positions that the pointer only passes.
 */
const REQUEST_DELAY = 80
/** Time in ms that the previous thumbnail stays while the next one loads. */
const CLEAR_DELAY = 100

/**
 * Returns the thumbnail for a time in the video, if it has loaded. `isExpected` is false if `time` is undefined or the
 * video can't provide thumbnails.
 */
export function useSeekThumbnail(time: number | undefined): { picture: string | undefined; isExpected: boolean } {
    const manager = useAtomValue(previewManagerAtom)
    const segment = time === undefined ? undefined : Math.floor(time / SEGMENT_LENGTH)
    const [picture, setPicture] = useState<string>()
    const [emptyManager, setEmptyManager] = useState<typeof manager>(null)

    useEffect(() => {
        if (!manager || segment === undefined) {
            setPicture(undefined)
            return
        }
        let isOvertaken = false
        const clearTimer = setTimeout(() => setPicture(undefined), CLEAR_DELAY)
        const requestTimer = setTimeout(async () => {
            try {
                const address = await manager.retrievePreviewForSegment(segment, false)
                if (!manager.canProvideThumbnails) setEmptyManager(manager)
                if (isOvertaken || !address) return
                clearTimeout(clearTimer)
                setPicture(address)
            } catch (error) {
                log.error("Failed to get thumbnail", error)
            }
        }, REQUEST_DELAY)
        return () => {
            isOvertaken = true
            clearTimeout(clearTimer)
            clearTimeout(requestTimer)
        }
    }, [manager, segment])

    return { picture, isExpected: segment !== undefined && manager !== emptyManager }
}
