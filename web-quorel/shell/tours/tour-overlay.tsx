import { useLayoutEffect, useRef } from "react"
import { TourLoadingIndicator } from "./tour-loading-indicator"
import { TourStepView } from "./tour-step-view"
import { useExitFirst } from "./use-exit-first"
import { useTour } from "./use-tour"
import { useTourKeys } from "./use-tour-keys"

/** Draws the running tour above everything else. */
export function TourOverlay() {
    return useTour().active && <RunningTour />
}

const NOTHING = -1

function RunningTour() {
    const tour = useTour()
    useTourKeys(tour)
    useStillPage()
    useFocusReturn()
    const stage = useRef<HTMLDivElement>(null)
    const { shown, isLeaving } = useExitFirst(tour.status === "idle" ? tour.currentIndex : NOTHING, stage)
    const step = tour.steps[shown]

    return (
        // A dialog that a step has opened would take a press here for a wish to close it.
        <div className="tour-overlay-root pointer-events-auto" onPointerDown={(event) => event.stopPropagation()}>
            {tour.status !== "idle" && <TourLoadingIndicator />}
            <div ref={stage}>
                {step && (
                    <TourStepView
                        key={shown}
                        step={step}
                        index={shown}
                        totalSteps={tour.totalSteps}
                        isLeaving={isLeaving}
                        onNext={tour.next}
                        onPrev={tour.prev}
                        onSkip={tour.stop}
                    />
                )}
            </div>
        </div>
    )
}

/** The page can't be scrolled, nor does it move when its scroll bar goes. */
function useStillPage(): void {
    useLayoutEffect(() => {
        const { style } = document.body
        const { overflow, paddingRight } = style
        const scrollBarSize = window.innerWidth - document.documentElement.clientWidth
        if (scrollBarSize > 0) style.paddingRight = `${scrollBarSize}px`
        style.overflow = "hidden"
        return () => {
            Object.assign(style, { overflow, paddingRight })
        }
    }, [])
}

/** Each card takes the focus; in the end it is back where it was before the first one. */
function useFocusReturn(): void {
    useLayoutEffect(() => {
        const origin = document.activeElement
        return () => {
            if (origin instanceof HTMLElement) origin.focus({ preventScroll: true })
        }
    }, [])
}
