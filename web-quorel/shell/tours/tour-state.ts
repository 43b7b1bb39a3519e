import { atom } from "jotai"
import type { ReactNode } from "react"
import type { CardSide } from "./tour-card-place"

/** What happens to a step whose condition fails or whose target is missing: show it as a centered card, or skip it. */
type Fallback = "modal" | "skip"

export interface TourStep {
    id: string
    title?: string
    content: ReactNode
    image?: ReactNode
    /** Selector of the element that the step explains. */
    target?: string
    /** Path of the page that the step belongs to. */
    route?: string
    /** Runs after the step's page has opened and before its target is looked up. */
    prepare?: () => Promise<void>
    condition?: () => boolean
    conditionFailBehavior?: Fallback
    targetNotFoundBehavior?: Fallback
    waitForTargetMs?: number
    disableBack?: boolean
    spotlightPadding?: number
    placement?: CardSide
    popoverWidth?: number | string
    advanceOnTargetClick?: boolean
    ignoreOutsideClick?: boolean
    hideControls?: boolean
    nextLabel?: string
    prevLabel?: string
}

export interface TourState {
    active: boolean
    tourId: string | null
    steps: TourStep[]
    /** During a transition, still the index of the step that was displayed before it. */
    currentIndex: number
    /** "idle" while a step is displayed, otherwise the phase of the transition to another step. */
    status: "idle" | "navigating" | "preparing" | "seeking"
    onEnd?: () => void
}

export const INITIAL_TOUR_STATE: TourState = { active: false, tourId: null, steps: [], currentIndex: 0, status: "idle" }

export const tourStateAtom = atom(INITIAL_TOUR_STATE)

export const tourActiveAtom = atom((get) => get(tourStateAtom).active)
