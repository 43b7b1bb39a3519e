import { useAtom, useSetAtom, useStore } from "jotai"
import { type PointerEvent, useEffect, useRef, useState } from "react"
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

/** Smallest pointer movement that counts, in percent of the timeline's width. Smaller ones would hardly be visible. */
const SMALLEST_MOVE = 0.1

/** Seeks to the position at which the user releases the pointer on the timeline. Guests in a watch party can't seek. */
export function useTimelineSeeking() {
    const player = useStore()
    const { isPeer } = useWatchPartySession()
    const act = useSetAtom(videoCoreActionAtom)
    const [isSeeking, setSeeking] = useAtom(videoCoreSeekingAtom)
    const [hoverPercentage, setHoverPercentage] = useAtom(videoCoreSeekBarHoverPercentAtom)
    const [draggedPercentage, setDraggedPercentage] = useState(0)
    /** Cached position and size of the timeline. Cleared when the pointer leaves and when a drag starts or ends. */
    const box = useRef<DOMRect | null>(null)

    const measure = ({ currentTarget, clientX }: PointerEvent): number => {
        box.current ??= currentTarget.getBoundingClientRect()
        const { left, width } = box.current
        return width > 0 ? Math.min(Math.max(((clientX - left) / width) * 100, 0), 100) : 0
    }

    // End the drag on unmount. Otherwise it would continue on the next video's timeline.
    useEffect(
        () => () => {
            player.set(videoCoreSeekingAtom, false)
            player.set(videoCoreSeekBarHoverPercentAtom, 0)
        },
        [player],
    )

    const handlers = {
        onPointerDown: useLatestCallback((event: PointerEvent<HTMLDivElement>) => {
            const isTouch = event.pointerType === "touch"
            if (!isTouch && event.button !== 0) return
            event.stopPropagation()
            if (isTouch) event.preventDefault()
            const transport = player.get(playerTransportAtom)
            if (!transport) return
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
            if (player.get(videoCoreSeekingAtom)) {
                event.stopPropagation()
                if (event.pointerType === "touch") event.preventDefault()
                setDraggedPercentage((last) => (Math.abs(last - percentage) < SMALLEST_MOVE ? last : percentage))
            }
            setHoverPercentage((last) => (Math.abs(last - percentage) < SMALLEST_MOVE ? last : percentage))
        }),
        /** Called whenever a drag ends, no matter which mouse button is released last. */
        onLostPointerCapture: useLatestCallback(() => {
            box.current = null
            if (!player.get(videoCoreSeekingAtom)) return
            setSeeking(false)
            if (isPeer) return
            const percentage = player.get(videoCoreSeekBarHoverPercentAtom)
            act({ type: "seekTo", payload: { time: (player.get(videoCoreDurationAtom) * percentage) / 100 } })
            if (!player.get(videoCorePausedBeforeSeekAtom)) player.get(playerTransportAtom)?.play()
        }),
        onPointerLeave: useLatestCallback(() => {
            // Read the atom, because the component may not have re-rendered since a drag ended outside the timeline.
            if (player.get(videoCoreSeekingAtom)) return
            box.current = null
            setHoverPercentage(0)
        }),
        onMarkerClick: useLatestCallback((time: number) => {
            if (!isPeer) act({ type: "seekTo", payload: { time } })
        }),
    }
    return { isSeeking, hoverPercentage, draggedPercentage, handlers }
}
