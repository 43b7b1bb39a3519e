/*
 * Tracks where the mini-player is while the user presses, drags and releases it or resizes the
 * window. A press on the drag area stores a grip, moves compute the place from that grip, and the
 * release either reports a click or lets the mini-player settle. The grip lives in a ref and the
 * place in state, so only the place and its motion cause a render. The listeners are on the
 * window, so a drag continues when the pointer leaves the mini-player.
 */
import { useEffect, useRef } from "react"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import {
    draggedPlace,
    type MiniPlayerPlace,
    type Point,
    refittedPlace,
    type Size,
    settledPlace,
    startingPlace,
} from "../../logic/mini-player-placement"

interface MiniPlayerState {
    place: MiniPlayerPlace
    /** How the mini-player reached its position, which determines the animation. */
    motion: "appeared" | "dragged" | "settled"
}

/**
 * Where the pointer and the mini-player were when the press began. Moves are measured from here
 * and not from the previous event, so errors don't add up.
 */
interface Grip {
    pointer: Point
    place: Point
}

/** Presses that move less than this, in pixels, count as clicks. */
const CLICK_TOLERANCE = 10

interface MiniPlayerProps {
    isOpen: boolean
    isMiniPlayer: boolean
    onClick: (() => void) | undefined
}

/** Returns the mini-player's position, which changes when the user drags it or resizes the window. */
export function useMiniPlayerPlace({ isOpen, isMiniPlayer, onClick }: MiniPlayerProps) {
    const [{ place, motion }, setState] = useResettingState<MiniPlayerState>(isMiniPlayer, {
        place: startingPlace(viewportSize()),
        motion: "appeared",
    })
    const dragArea = useRef<HTMLDivElement>(null)
    const grip = useRef<Grip>(null)

    const press = useLatestCallback(({ button, isPrimary, target, clientX, clientY }: PointerEvent) => {
        // Buttons in the player aren't the drag area itself, so pressing them starts no drag.
        if (button !== 0 || !isPrimary || target !== dragArea.current) return
        grip.current = { pointer: { x: clientX, y: clientY }, place }
        setState({ place, motion: "dragged" })
    })
    const follow = useLatestCallback((event: PointerEvent) => {
        if (grip.current && event.isPrimary)
            setState({ place: draggedPlace(wantedPoint(grip.current, event), viewportSize()), motion: "dragged" })
    })
    const release = useLatestCallback((event: PointerEvent) => {
        if (!event.isPrimary) return
        const held = grip.current
        grip.current = null
        // Without a grip, for example after a press on a control, the current place is settled
        // again and no click is reported.
        const reached = held ? draggedPlace(wantedPoint(held, event), viewportSize()) : place
        // A tucked mini-player doesn't report clicks, even if the pointer hasn't moved.
        if (held && !reached.isTucked && isClick(held, event) && event.target === dragArea.current) {
            // Undoes the few pixels that the pointer moved during the click.
            setState({ place: { ...held.place, isTucked: false }, motion: "settled" })
            onClick?.()
            return
        }
        setState({ place: settledPlace(reached, viewportSize()), motion: "settled" })
    })
    /** Ends a drag that the system canceled, for example to handle the touch as a gesture. */
    const loseGrip = useLatestCallback((event: PointerEvent) => {
        if (!grip.current || !event.isPrimary) return
        grip.current = null
        setState({ place: settledPlace(place, viewportSize()), motion: "settled" })
    })
    const refit = useLatestCallback(() => {
        setState({ place: refittedPlace(place, viewportSize()), motion: "settled" })
    })

    useEffect(() => {
        if (!isOpen || !isMiniPlayer) return
        const end = new AbortController()
        // Listen in the capture phase, because controls may stop the propagation of "pointerup".
        const options = { capture: true, signal: end.signal }
        window.addEventListener("pointerdown", press, options)
        window.addEventListener("pointermove", follow, options)
        window.addEventListener("pointerup", release, options)
        window.addEventListener("pointercancel", loseGrip, options)
        window.addEventListener("resize", refit, options)
        return () => {
            end.abort()
            // Otherwise, a mini-player that closes in the middle of a drag would still be held
            // when it opens again.
            grip.current = null
        }
    }, [isOpen, isMiniPlayer, press, follow, release, loseGrip, refit])

    return { place, motion, dragArea }
}

export function viewportSize(): Size {
    return { width: window.innerWidth, height: window.innerHeight }
}

/**
 * Example: a mini-player at (860, 555), gripped at (900, 600) with the pointer now at (300, 200),
 * should go to (260, 155).
 */
function wantedPoint({ pointer, place }: Grip, { clientX, clientY }: MouseEvent): Point {
    return { x: place.x + clientX - pointer.x, y: place.y + clientY - pointer.y }
}

/**
 * Compares only the start and the end, on each axis separately: 9 pixels on both axes is a click,
 * 10 on one is not.
 */
function isClick({ pointer }: Grip, { clientX, clientY }: MouseEvent): boolean {
    return Math.abs(clientX - pointer.x) < CLICK_TOLERANCE && Math.abs(clientY - pointer.y) < CLICK_TOLERANCE
}
