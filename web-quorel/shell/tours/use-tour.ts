import { useAtomValue } from "jotai"
import { useMemo } from "react"
import { useRouter } from "@/core/navigation/router"
import { createTourControls } from "./tour-controls"
import { tourStateAtom } from "./tour-state"

/** Returns the state of the running tour, which all components share, and the functions that control it. */
export function useTour() {
    const { push } = useRouter()
    const controls = useMemo(() => createTourControls(push), [push])
    const { active, tourId, status, currentIndex, steps } = useAtomValue(tourStateAtom)

    return {
        active,
        tourId,
        status,
        currentIndex,
        steps,
        totalSteps: steps.length,
        currentStep: steps[currentIndex] ?? null,
        ...controls,
    }
}
