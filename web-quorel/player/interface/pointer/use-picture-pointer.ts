import { useAtomValue, useStore } from "jotai"
import { type MouseEvent, useEffect, useRef } from "react"
import {
    videoCoreContainerElementAtom,
    videoCoreCursorBusyAtom,
    videoCoreOpenMenuAtom,
    videoCorePausedAtom,
    videoCoreUserActiveAtom,
} from "@/core/state/video-core-ui"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { showOverlayFeedbackAtom } from "../../state/overlay-feedback"
import { videoCoreActionAtom } from "../../state/player-actions"
import { fullscreenManagerAtom } from "../../state/player-managers"
import { pointerAreaOf } from "./pointer-area"

/** Pixels that the pointer goes before that counts: a hand that rests on the mouse moves it, too. */
const MOVE_DISTANCE = 15
const CONTROLS_STAY = 1000
/** The click that closes a menu is not one on the picture. */
const MENU_GRACE = 800
const DOUBLE_CLICK = 300
const HIDE_AFTER_CLICK = 100

/** What the pointer does over the picture: it shows the controls, pauses, and goes to full screen. */
export function usePicturePointer() {
    const player = useStore()
    const openMenu = useAtomValue(videoCoreOpenMenuAtom)
    const menuClosedAt = useRef(0)
    const clickedAt = useRef(0)
    const countedPoint = useRef<{ x: number; y: number }>(null)
    const hideTimer = useRef<ReturnType<typeof setTimeout>>(undefined)

    useEffect(() => {
        if (!openMenu) return
        return () => {
            menuClosedAt.current = Date.now()
        }
    }, [openMenu])

    useEffect(() => () => clearTimeout(hideTimer.current), [])

    const togglePlay = () => {
        const wasPaused = player.get(videoCorePausedAtom)
        player.set(videoCoreActionAtom, { type: "togglePlay" })
        player.set(showOverlayFeedbackAtom, { type: "icon", message: wasPaused ? "PLAY" : "PAUSE" })
    }

    const hideControlsIn = (delay: number) => {
        clearTimeout(hideTimer.current)
        hideTimer.current = setTimeout(() => player.set(videoCoreUserActiveAtom, false), delay)
    }
    const hideControlsAtRest = () => {
        clearTimeout(hideTimer.current)
        hideTimer.current = setTimeout(() => {
            if (player.get(videoCoreCursorBusyAtom)) return
            // Whoever is about to press a button must not hit the picture behind it.
            if (player.get(videoCoreContainerElementAtom)?.querySelector("button:hover")) hideControlsAtRest()
            else player.set(videoCoreUserActiveAtom, false)
        }, CONTROLS_STAY)
    }

    const follow = useLatestCallback(({ clientX, clientY }: PointerEvent) => {
        const last = countedPoint.current
        if (last && Math.abs(clientX - last.x) < MOVE_DISTANCE && Math.abs(clientY - last.y) < MOVE_DISTANCE) return
        countedPoint.current = { x: clientX, y: clientY }
        player.set(videoCoreUserActiveAtom, true)
        hideControlsAtRest()
    })
    const container = useAtomValue(videoCoreContainerElementAtom)
    useEffect(() => {
        if (!container) return
        const area = pointerAreaOf(container)
        const end = new AbortController()
        const forget = () => {
            countedPoint.current = null
        }
        area.addEventListener("pointermove", follow, { signal: end.signal })
        area.addEventListener("pointerleave", forget, { signal: end.signal })
        return () => end.abort()
    }, [container, follow])

    return {
        handleClick: useLatestCallback((event: MouseEvent) => {
            if (event.type === "contextmenu") {
                event.preventDefault()
                return
            }
            const isForMenu = openMenu !== null || Date.now() - menuClosedAt.current < MENU_GRACE
            if (!isForMenu) togglePlay()

            const now = Date.now()
            if (now - clickedAt.current < DOUBLE_CLICK) void player.get(fullscreenManagerAtom)?.toggleFullscreen()
            else hideControlsIn(HIDE_AFTER_CLICK)
            clickedAt.current = now
        }),
    }
}
