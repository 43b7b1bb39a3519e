import { useAtomValue } from "jotai"
import { useEffect, useState } from "react"
import { createLogger } from "@/core/browser/logger"
import { previewManagerAtom } from "../../state/player-managers"

const log = createLogger("VIDEO CORE TIMELINE")

/** Seconds that one picture stands for. */
const SEGMENT_LENGTH = 4
/** The pointer has come to rest. */
const REQUEST_DELAY = 80
/** The last picture stays that long in place of the next one. */
const CLEAR_DELAY = 100

/** The picture of a moment of the film; undefined stands for no moment. There is no place for it where none can come. */
export function useSeekThumbnail(time: number | undefined): { picture: string | undefined; hasPlace: boolean } {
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
                if (!manager.hasPictures) setEmptyManager(manager)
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

    return { picture, hasPlace: segment !== undefined && manager !== emptyManager }
}
