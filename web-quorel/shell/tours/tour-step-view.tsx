/*
 * Combines the measured target, window and card into the layout of one step, and turns clicks on
 * the dark layer into tour actions. Without a usable spotlight box, the card is shown as a modal
 * over a plain backdrop. While the step leaves, its last box stays in place but its handlers are
 * detached, so the exit animation can finish undisturbed.
 */
import { type MouseEvent, useEffect, useRef } from "react"
import { useElementSize } from "@/ui/foundation/use-element-size"
import { useViewport } from "@/ui/foundation/use-viewport"
import { TourCard } from "./tour-card"
import { type Box, chooseTourPlacement, positionTourCard } from "./tour-card-place"
import { TourModalBackdrop, TourSpotlight } from "./tour-spotlight"
import type { TourStep } from "./tour-state"
import { EMPTY_SPOTLIGHT_RECT, useSpotlight } from "./use-spotlight"

const ANCHORED_WIDTH = 340
const CENTRED_WIDTH = 440
/**
 * The total for both sides: in a window 360 pixels wide, a card of 340 shrinks to 328.
 */
const WINDOW_MARGINS = 32
/** Height in pixels that is used until the card has been measured. */
const ASSUMED_HEIGHT = 200

export interface TourStepViewProps {
    step: TourStep
    index: number
    totalSteps: number
    /** Whether the step is animating out. It then no longer changes or responds to input. */
    isLeaving: boolean
    /**
     * Also serves as a listener on the target, so a new function makes that listener attach again.
     */
    onNext: () => void
    onPrev: () => void
    onSkip: () => void
}

/** Shows a step's card, and darkens the page except for the step's target. */
export function TourStepView({ step, index, totalSteps, isLeaving, onNext, onPrev, onSkip }: TourStepViewProps) {
    const { target, advanceOnTargetClick, ignoreOutsideClick } = step
    const spotlight = useSpotlight(target, step.spotlightPadding, !isLeaving)
    const viewport = useViewport()
    const card = useRef<HTMLElement>(null)
    const { height } = useElementSize(card)

    // Runs once per mount. `RunningTour` gives each step its own key, so every new card takes the
    // focus.
    useEffect(() => card.current?.focus({ preventScroll: true }), [])

    useEffect(() => {
        // Detaching on leave keeps a second click on the target from advancing the tour twice.
        if (isLeaving || !target || !advanceOnTargetClick) return
        const element = document.querySelector(target)
        element?.addEventListener("click", onNext)
        return () => element?.removeEventListener("click", onNext)
    }, [target, advanceOnTargetClick, isLeaving, onNext])

    // `useSpotlight` returns this very object if the target is undefined, missing or without size,
    // so a copy of it would break the check.
    const isModal = spotlight === EMPTY_SPOTLIGHT_RECT
    const width = Math.min(readCardWidth(step), viewport.width - WINDOW_MARGINS)
    // A height of 0 means that the card hasn't been measured.
    const size = { width, height: height || ASSUMED_HEIGHT }
    const side = chooseTourPlacement(spotlight, size, viewport, step.placement)

    // In a modal step, every click counts as outside. A click inside the spotlight does nothing
    // unless the step advances on it; then the forwarded click triggers both the page's own
    // handler and the `onNext` listener.
    function pressPage({ clientX, clientY }: MouseEvent): void {
        if (!isModal && isInside(spotlight, clientX, clientY)) {
            // The mask covers the target, so forward the click.
            if (target && advanceOnTargetClick) document.querySelector<HTMLElement>(target)?.click()
        } else if (!ignoreOutsideClick) onSkip()
    }

    const state = isLeaving ? "closed" : "open"
    // Returns no handler during the exit, when the old card is still in the page and could be
    // pressed.
    const unlessLeaving = <Args extends unknown[]>(act: (...args: Args) => void) => (isLeaving ? undefined : act)
    return (
        <>
            {isModal ? (
                <TourModalBackdrop data-state={state} onClick={unlessLeaving(pressPage)} />
            ) : (
                <TourSpotlight
                    data-state={state}
                    spotlight={spotlight}
                    viewport={viewport}
                    onClick={unlessLeaving(pressPage)}
                />
            )}
            <TourCard
                ref={card}
                data-state={state}
                step={step}
                index={index}
                totalSteps={totalSteps}
                isModal={isModal}
                style={isModal ? { width } : { width, ...positionTourCard(spotlight, size, viewport, side) }}
                onNext={unlessLeaving(onNext)}
                onPrev={unlessLeaving(onPrev)}
                onSkip={unlessLeaving(onSkip)}
            />
        </>
    )
}

/** Returns the width in pixels. `popoverWidth` can be a string, such as "500px". */
function readCardWidth({ popoverWidth, target }: TourStep): number {
    // The unit of a string is ignored: "500px" gives 500. A string without a leading number, such
    // as "auto", gives 340, even for a card without a target.
    if (typeof popoverWidth === "number") return popoverWidth
    if (popoverWidth) return Number.parseInt(popoverWidth, 10) || ANCHORED_WIDTH
    return target ? ANCHORED_WIDTH : CENTRED_WIDTH
}

/**
 * All four edges count as inside.
 */
function isInside({ top, left, width, height }: Box, x: number, y: number): boolean {
    return x >= left && x <= left + width && y >= top && y <= top + height
}
