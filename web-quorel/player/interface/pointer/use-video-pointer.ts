import { useAtomValue, useStore } from "jotai"
import { type MouseEvent, useEffect, useRef } from "react"
import {
    videoCoreContainerElementAtom,
    videoCoreOpenMenuAtom,
    videoCoreUserActiveAtom,
} from "@/core/state/video-core-ui"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { areControlsBusyAtom, isTouchedAtom } from "../../state/controls-in-view"
import { videoCoreActionAtom } from "../../state/player-actions"
import { fullscreenManagerAtom } from "../../state/player-managers"
import { pointerAreaOf } from "./pointer-area"

/** Mouse movements shorter than this, in pixels, don't show the controls again, because they may be accidental. */
const MOVE_DISTANCE = 15
const CONTROLS_STAY = 1000
/** Longer than `CONTROLS_STAY`, because after a tap, the user needs time to reach a control. */
const CONTROLS_STAY_AFTER_TOUCH = 3000
/**
 * Time in ms after a menu has closed during which a click doesn't toggle playback, because it was meant to close the
 * menu.
 */
const MENU_GRACE = 800
const DOUBLE_CLICK = 300
const HIDE_AFTER_CLICK = 100

/**
 * Shows the controls when the pointer is used over the video. The returned `handleClick` toggles playback on a click
 * and full screen on a double click.
 */
export function useVideoPointer() {
    const player = useStore()
    const openMenu = useAtomValue(videoCoreOpenMenuAtom)
    const menuClosedAt = useRef(Number.NEGATIVE_INFINITY)
    const clickedAt = useRef(Number.NEGATIVE_INFINITY)
    const hideControlsIn = useControlsVisibility()

    useEffect(() => {
        if (!openMenu) return
        return () => {
            menuClosedAt.current = performance.now()
        }
    }, [openMenu])

    return {
        handleClick: useLatestCallback((event: MouseEvent) => {
            if (event.type === "contextmenu") {
                event.preventDefault()
                return
            }
            const isForMenu = openMenu !== null || performance.now() - menuClosedAt.current < MENU_GRACE
            if (!isForMenu) player.set(videoCoreActionAtom, { type: "togglePlay", flashIcon: true })

            const now = performance.now()
            if (now - clickedAt.current < DOUBLE_CLICK) void player.get(fullscreenManagerAtom)?.toggleFullscreen()
            else if (!player.get(isTouchedAtom)) hideControlsIn(HIDE_AFTER_CLICK)
            clickedAt.current = now
        }),
    }
}

/**
 * Shows the controls when the mouse moves or a finger is lifted, and hides them after a while. Returns a function that
 * hides them after the given delay.
 */
function useControlsVisibility(): (delay: number) => void {
    const player = useStore()
    const container = useAtomValue(videoCoreContainerElementAtom)
    const areControlsBusy = useAtomValue(areControlsBusyAtom)
    const countedPoint = useRef<{ x: number; y: number }>(null)
    const hideTimer = useRef<ReturnType<typeof setTimeout>>(undefined)

    const hideControlsIn = (delay: number) => {
        clearTimeout(hideTimer.current)
        hideTimer.current = setTimeout(() => player.set(videoCoreUserActiveAtom, false), delay)
    }
    const hideControlsAtRest = useLatestCallback(() => {
        const isTouched = player.get(isTouchedAtom)
        clearTimeout(hideTimer.current)
        hideTimer.current = setTimeout(
            () => {
                if (player.get(areControlsBusyAtom)) return
                // Keep the controls visible while the mouse is over a button, because otherwise a click would hit the
                // video. Don't check this after a touch, because the last tapped button still matches ":hover".
                if (!isTouched && container?.querySelector("button:hover")) hideControlsAtRest()
                else player.set(videoCoreUserActiveAtom, false)
            },
            isTouched ? CONTROLS_STAY_AFTER_TOUCH : CONTROLS_STAY,
        )
    })
    const showControls = (isTouched: boolean) => {
        player.set(isTouchedAtom, isTouched)
        player.set(videoCoreUserActiveAtom, true)
        hideControlsAtRest()
    }

    const follow = useLatestCallback(({ pointerType, clientX, clientY }: PointerEvent) => {
        if (pointerType === "touch") return
        const last = countedPoint.current
        if (last && Math.abs(clientX - last.x) < MOVE_DISTANCE && Math.abs(clientY - last.y) < MOVE_DISTANCE) return
        countedPoint.current = { x: clientX, y: clientY }
        showControls(false)
    })
    const lift = useLatestCallback(() => showControls(true))

    useEffect(() => {
        if (!container) return
        const area = pointerAreaOf(container)
        const end = new AbortController()
        const { signal } = end
        const forget = () => {
            countedPoint.current = null
        }
        area.addEventListener("pointermove", follow, { signal })
        area.addEventListener("pointerleave", forget, { signal })
        area.addEventListener("touchend", lift, { signal })
        area.addEventListener("touchcancel", lift, { signal })
        return () => end.abort()
    }, [container, follow, lift])

    // Also hide the controls if the mouse doesn't move after the video has opened or a menu has closed.
    useEffect(() => {
        if (!areControlsBusy) hideControlsAtRest()
    }, [areControlsBusy, hideControlsAtRest])

    useEffect(() => () => clearTimeout(hideTimer.current), [])
    return hideControlsIn
}
