import { useLayoutEffect, useRef } from "react"
import { TourLoadingIndicator } from "./tour-loading-indicator"
import { TourStepView } from "./tour-step-view"
import { useExitTransition } from "./use-exit-transition"
import { useTour } from "./use-tour"
import { useTourKeys } from "./use-tour-keys"

/** Renders the running tour above the page and its dialogs. */
export function TourOverlay() {
    return useTour().active && <RunningTour />
}

const NOTHING = -1

function RunningTour() {
    const tour = useTour()
    useTourKeys(tour)
    useScrollLock()
    useFocusReturn()
    const stage = useRef<HTMLDivElement>(null)
    const { shown, isLeaving } = useExitTransition(tour.status === "idle" ? tour.currentIndex : NOTHING, stage)
    const step = tour.steps[shown]

    return (
        // Stop the event; otherwise a dialog that a step has opened would close, because the press is outside it.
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

/** Prevents scrolling, and keeps the page in place when its scrollbar disappears. */
function useScrollLock(): void {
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

/** Restores the original focus after the tour, because each card takes the focus. */
function useFocusReturn(): void {
    useLayoutEffect(() => {
        const origin = document.activeElement
        return () => {
            if (origin instanceof HTMLElement) origin.focus({ preventScroll: true })
        }
    }, [])
}
