/*
 * Turns clicks and pointer moves over the picture into playing, pausing, full screen and visible
 * or hidden controls. The two handlers share one timer that hides the controls, and each new
 * request replaces the one that is pending. Times and the last counted point are kept in refs,
 * because a change to them needs no new render.
 */
import { useAtomValue, useStore } from "jotai"
import { type MouseEvent, type PointerEvent, useEffect, useRef } from "react"
import {
    videoCoreCursorBusyAtom,
    videoCoreOpenMenuAtom,
    videoCorePausedAtom,
    videoCoreUserActiveAtom,
} from "@/core/state/video-core-ui"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { showOverlayFeedbackAtom } from "../state/overlay-feedback"
import { videoCoreActionAtom } from "../state/player-actions"
import { fullscreenManagerAtom } from "../state/player-managers"

/** Pixels that the pointer goes before that counts: a hand that rests on the mouse moves it, too. */
const MOVE_DISTANCE = 15
/**
 * Time in ms that the controls stay after the last move that counted.
 */
const CONTROLS_STAY = 1000
/** The click that closes a menu is not one on the picture. */
const MENU_GRACE = 800
/**
 * Two clicks less than this many ms apart are a double click.
 */
const DOUBLE_CLICK = 300
const HIDE_AFTER_CLICK = 100

/** What the pointer does over the picture: it shows the controls, pauses, and goes to full screen. */
export function usePicturePointer() {
    const player = useStore()
    const openMenu = useAtomValue(videoCoreOpenMenuAtom)
    const menuClosedAt = useRef(0)
    const clickedAt = useRef(0)
    const countedPoint = useRef({ x: 0, y: 0 })
    const hideTimer = useRef<ReturnType<typeof setTimeout>>(undefined)

    // The cleanup runs when the open menu closes or gives way to another, which is the moment that
    // `MENU_GRACE` counts from.
    useEffect(() => {
        if (!openMenu) return
        return () => {
            menuClosedAt.current = Date.now()
        }
    }, [openMenu])

    useEffect(() => () => clearTimeout(hideTimer.current), [])

    const togglePlay = () => {
        // Read before the action, which may change it: the icon shows what the click does, not
        // what was going on before.
        const wasPaused = player.get(videoCorePausedAtom)
        player.set(videoCoreActionAtom, { type: "togglePlay" })
        player.set(showOverlayFeedbackAtom, { type: "icon", message: wasPaused ? "PLAY" : "PAUSE" })
    }

    const hideControlsIn = (delay: number, canHide: () => boolean) => {
        clearTimeout(hideTimer.current)
        hideTimer.current = setTimeout(() => {
            if (canHide()) player.set(videoCoreUserActiveAtom, false)
        }, delay)
    }

    return {
        handleClick: useLatestCallback((event: MouseEvent) => {
            if (event.type === "contextmenu") {
                event.preventDefault()
                return
            }
            // If a menu closed at 10000, a click at 10500 doesn't pause the video, but one at
            // 10900 does. The initial 0 lies so far back that it never blocks a click.
            const isForMenu = openMenu !== null || Date.now() - menuClosedAt.current < MENU_GRACE
            if (!isForMenu) togglePlay()

            const now = Date.now()
            // Both clicks of a double click toggle playback, so the second undoes the first and
            // then switches full screen. With clicks at 0 and 200 ms, the gap of 200 is below 300.
            if (now - clickedAt.current < DOUBLE_CLICK) void player.get(fullscreenManagerAtom)?.toggleFullscreen()
            else hideControlsIn(HIDE_AFTER_CLICK, () => true)
            clickedAt.current = now
        }),
        handleContainerPointerMove: useLatestCallback(({ clientX, clientY }: PointerEvent) => {
            const { x, y } = countedPoint.current
            // The distance is measured from the last point that counted, not from the last event,
            // so slow moves add up. From (0, 0), a move to (10, 10) is ignored and one to (15, 0)
            // counts.
            if (Math.abs(clientX - x) < MOVE_DISTANCE && Math.abs(clientY - y) < MOVE_DISTANCE) return
            countedPoint.current = { x: clientX, y: clientY }
            player.set(videoCoreUserActiveAtom, true)
            // The cursor is checked when the timer fires, not when it is set. If it is busy then,
            // the controls stay until a later move or click sets a new timer.
            hideControlsIn(CONTROLS_STAY, () => !player.get(videoCoreCursorBusyAtom))
        }),
    }
}
