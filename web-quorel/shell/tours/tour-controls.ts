import { appStore } from "@/core/state/app-store"
import { pause, waitForTarget } from "./tour-dom-helpers"
import { INITIAL_TOUR_STATE, type TourState, type TourStep, tourStateAtom } from "./tour-state"

const PAGE_SETTLES_IN = 150
const PREPARATION_SETTLES_IN = 100
const TARGET_APPEARS_IN = 3000

/** The latest transition to another step. Earlier ones that are still running stop when they detect a newer one. */
let latestTransition: symbol | undefined

const readTour = () => appStore.get(tourStateAtom)

function changeTour(changes: Partial<TourState>): void {
    appStore.set(tourStateAtom, { ...readTour(), ...changes })
}

/** Returns functions that control the tour. There's only one tour at a time, no matter which component started it. */
export function createTourControls(openPage: (path: string) => void) {
    function end(): void {
        const { onEnd } = readTour()
        latestTransition = undefined
        appStore.set(tourStateAtom, INITIAL_TOUR_STATE)
        onEnd?.()
    }

    /** Shows the first of these steps that can be shown, or ends the tour if there's none. */
    async function enterFirstOf(indices: number[]): Promise<void> {
        const transition = Symbol("transition")
        latestTransition = transition
        const isOvertaken = () => latestTransition !== transition

        for (const index of indices) {
            const canBeShown = await enter(index, isOvertaken)
            if (isOvertaken()) return
            if (canBeShown) return changeTour({ currentIndex: index, status: "idle" })
        }
        end()
    }

    async function enter(index: number, isOvertaken: () => boolean): Promise<boolean> {
        const step = readTour().steps[index]
        try {
            return !!step && (await makeReady(step, index, isOvertaken))
        } catch (error) {
            console.error("[Tour] Step transition failed:", error)
            return false
        }
    }

    async function makeReady(step: TourStep, index: number, isOvertaken: () => boolean): Promise<boolean> {
        let { target } = step
        if (step.condition?.() === false) {
            if (step.conditionFailBehavior === "skip") return false
            target = undefined
        }
        if (step.route && step.route !== window.location.pathname) {
            changeTour({ status: "navigating" })
            openPage(step.route)
            await pause(PAGE_SETTLES_IN)
            if (isOvertaken()) return false
        }
        if (step.prepare) {
            changeTour({ status: "preparing" })
            await step.prepare()
            await pause(PREPARATION_SETTLES_IN)
            if (isOvertaken()) return false
        }
        if (target) {
            changeTour({ status: "seeking" })
            const element = await waitForTarget(target, step.waitForTargetMs ?? TARGET_APPEARS_IN)
            if (isOvertaken()) return false
            if (!element && step.targetNotFoundBehavior === "skip") return false
            if (!element) target = undefined
        }
        // Remove a target that can't be used: the step is then shown without it, and going back to the step doesn't
        // wait for it again.
        if (target !== step.target) changeTour({ steps: readTour().steps.with(index, { ...step, target }) })
        return true
    }

    const enterFrom = (index: number) =>
        enterFirstOf(
            readTour()
                .steps.map((_, each) => each)
                .slice(index),
        )

    return {
        start(steps: TourStep[], tourId?: string, onEnd?: () => void): void {
            if (!steps.length) return
            latestTransition = undefined
            appStore.set(tourStateAtom, { ...INITIAL_TOUR_STATE, active: true, tourId: tourId ?? null, steps, onEnd })
            setTimeout(() => {
                if (readTour().steps === steps) enterFrom(0)
            })
        },
        next(): void {
            if (readTour().active) enterFrom(readTour().currentIndex + 1)
        },
        /** Skips steps that can't be shown; otherwise the user couldn't go back past them. */
        prev(): void {
            const { steps, currentIndex } = readTour()
            if (currentIndex === 0 || steps[currentIndex]?.disableBack) return
            const indices = steps.map((_, each) => each)
            enterFirstOf([...indices.slice(0, currentIndex).reverse(), ...indices.slice(currentIndex)])
        },
        goTo(stepId: string): void {
            const index = readTour().steps.findIndex(({ id }) => id === stepId)
            if (index >= 0) enterFrom(index)
        },
        stop: end,
    }
}
