import { useAtom, useSetAtom, useStore } from "jotai"
import { type PointerEvent, useRef, useState } from "react"
import {
    videoCoreDurationAtom,
    videoCorePausedBeforeSeekAtom,
    videoCoreSeekBarHoverPercentAtom,
    videoCoreSeekingAtom,
} from "@/core/state/video-core-ui"
import { useWatchPartySession } from "@/playback/covena/covena-state"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { videoCoreActionAtom } from "../../state/player-actions"
import { playerTransportAtom } from "../../state/player-transport"

/** Percentage points; smaller moves can't be seen. */
const SMALLEST_MOVE = 0.1

/** Seeks where the pointer lets the timeline go. Who follows a watch party can't. */
export function useTimelineSeeking() {
    const player = useStore()
    const { isPeer } = useWatchPartySession()
    const act = useSetAtom(videoCoreActionAtom)
    const [isSeeking, setSeeking] = useAtom(videoCoreSeekingAtom)
    const [hoverPercentage, setHoverPercentage] = useAtom(videoCoreSeekBarHoverPercentAtom)
    const [draggedPercentage, setDraggedPercentage] = useState(0)
    /** Measured once for each visit of the pointer. */
    const box = useRef<DOMRect | null>(null)

    const measure = ({ currentTarget, clientX }: PointerEvent): number => {
        box.current ??= currentTarget.getBoundingClientRect()
        const { left, width } = box.current
        return width > 0 ? Math.min(Math.max(((clientX - left) / width) * 100, 0), 100) : 0
    }

    const isForTimeline = (event: PointerEvent): boolean => {
        if (event.pointerType !== "touch" && event.button !== 0) return false
        event.stopPropagation()
        if (event.pointerType === "touch") event.preventDefault()
        return player.get(playerTransportAtom) !== null
    }

    const finish = (event: PointerEvent) => {
        if (event.currentTarget.hasPointerCapture(event.pointerId)) {
            event.currentTarget.releasePointerCapture(event.pointerId)
        }
        box.current = null
        if (!player.get(videoCoreSeekingAtom)) return
        setSeeking(false)
        if (isPeer) return
        const percentage = player.get(videoCoreSeekBarHoverPercentAtom)
        act({ type: "seekTo", payload: { time: (player.get(videoCoreDurationAtom) * percentage) / 100 } })
        if (!player.get(videoCorePausedBeforeSeekAtom)) player.get(playerTransportAtom)?.play()
    }

    const handlers = {
        onPointerDown: useLatestCallback((event: PointerEvent<HTMLDivElement>) => {
            const transport = player.get(playerTransportAtom)
            if (!isForTimeline(event) || !transport) return
            event.currentTarget.setPointerCapture(event.pointerId)
            box.current = null
            const percentage = measure(event)
            setDraggedPercentage(percentage)
            setSeeking(true)
            if (isPeer) return
            player.set(videoCorePausedBeforeSeekAtom, transport.isPaused)
            transport.pause()
            setHoverPercentage(percentage)
            transport.beginSeeking()
        }),
        onPointerMove: useLatestCallback((event: PointerEvent<HTMLDivElement>) => {
            const percentage = measure(event)
            if (isSeeking) {
                event.stopPropagation()
                if (event.pointerType === "touch") event.preventDefault()
                setDraggedPercentage((last) => (Math.abs(last - percentage) < SMALLEST_MOVE ? last : percentage))
            }
            setHoverPercentage((last) => (Math.abs(last - percentage) < SMALLEST_MOVE ? last : percentage))
        }),
        onPointerUp: useLatestCallback((event: PointerEvent<HTMLDivElement>) => {
            if (isForTimeline(event)) finish(event)
        }),
        onPointerCancel: useLatestCallback((event: PointerEvent<HTMLDivElement>) => finish(event)),
        onPointerLeave: useLatestCallback(() => {
            if (isSeeking) return
            box.current = null
            setHoverPercentage(0)
        }),
        onMarkerClick: useLatestCallback((time: number) => {
            if (!isPeer) act({ type: "seekTo", payload: { time } })
        }),
    }
    return { isSeeking, hoverPercentage, draggedPercentage, handlers }
}
