import { useAtomValue, useSetAtom, useStore } from "jotai"
import { useEffect } from "react"
import {
    videoCoreContainerElementAtom,
    videoCoreDurationAtom,
    videoCoreFullscreenAtom,
    videoCoreIsMobileAtom,
    videoCoreSwipeSeekTimeAtom,
    videoCoreSwipingAtom,
    videoCoreTimeRangeElementAtom,
    videoCoreVideoElementAtom,
} from "@/core/state/video-core-ui"
import { useWatchPartySession } from "@/playback/covena/covena-state"
import { isKnownDuration } from "../../logic/playback-time"
import { swipeDistance } from "../../logic/swipe-distance"
import { videoCoreActionAtom } from "../../state/player-actions"

/**
 * Lets the user seek by swiping sideways over the video. Works in the mobile layout, except in full screen and for
 * guests in a watch party.
 */
export function useSwipeSeek(): void {
    const player = useStore()
    const isMobile = useAtomValue(videoCoreIsMobileAtom)
    const { isPeer } = useWatchPartySession()
    const isFullscreen = useAtomValue(videoCoreFullscreenAtom)
    const container = useAtomValue(videoCoreContainerElementAtom)
    const hasDuration = isKnownDuration(useAtomValue(videoCoreDurationAtom))
    const setSwiping = useSetAtom(videoCoreSwipingAtom)
    const setTarget = useSetAtom(videoCoreSwipeSeekTimeAtom)

    useEffect(() => {
        if (!container || !isMobile || isPeer || isFullscreen || !hasDuration) return
        let start: { x: number; y: number; time: number } | undefined
        let isSwiping = false

        const begin = ({ touches, target }: TouchEvent) => {
            const [touch] = touches
            const video = player.get(videoCoreVideoElementAtom)
            const isOnTimeline = player.get(videoCoreTimeRangeElementAtom)?.contains(target as Node)
            start =
                touch && video && touches.length === 1 && !isOnTimeline
                    ? { x: touch.clientX, y: touch.clientY, time: video.currentTime }
                    : undefined
        }
        const move = (event: TouchEvent) => {
            const [touch] = event.touches
            if (!start || !touch || event.touches.length > 1) return
            const [x, y] = [touch.clientX - start.x, touch.clientY - start.y]
            if (!isSwiping && Math.abs(x) <= Math.abs(y)) return
            event.preventDefault()
            const duration = player.get(videoCoreDurationAtom)
            const target = start.time + swipeDistance(x / window.innerWidth) * duration
            isSwiping = true
            setSwiping(true)
            setTarget(Math.min(Math.max(target, 0), duration))
        }
        const finish = ({ type }: Event) => {
            const target = player.get(videoCoreSwipeSeekTimeAtom)
            if (isSwiping && type === "touchend" && target !== null) {
                player.set(videoCoreActionAtom, { type: "seekTo", payload: { time: target } })
            }
            start = undefined
            isSwiping = false
            setSwiping(false)
            setTarget(null)
        }

        container.addEventListener("touchstart", begin, { passive: true })
        container.addEventListener("touchmove", move, { passive: false })
        container.addEventListener("touchend", finish, { passive: true })
        container.addEventListener("touchcancel", finish, { passive: true })
        return () => {
            if (isSwiping) finish(new Event("touchcancel"))
            container.removeEventListener("touchstart", begin)
            container.removeEventListener("touchmove", move)
            container.removeEventListener("touchend", finish)
            container.removeEventListener("touchcancel", finish)
        }
    }, [player, container, isMobile, isPeer, isFullscreen, hasDuration, setSwiping, setTarget])
}
