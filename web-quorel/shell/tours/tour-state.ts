import { atom } from "jotai"
import type { ReactNode } from "react"
import type { CardSide } from "./tour-card-place"

/** What becomes of a step that can't be shown as meant: a card in the middle of the window, or nothing. */
type Fallback = "modal" | "skip"

export interface TourStep {
    id: string
    title?: string
    content: ReactNode
    image?: ReactNode
    /** Selector of what the step points at. */
    target?: string
    /** Path of the page that the step belongs to. */
    route?: string
    /** Runs on the step's page, before its target is looked for. */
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
    /** While a transition is under way, still the step that was shown before it. */
    currentIndex: number
    /** "idle" while a step is shown; else what the transition to the next one is doing. */
    status: "idle" | "navigating" | "preparing" | "seeking"
    onEnd?: () => void
}

export const INITIAL_TOUR_STATE: TourState = { active: false, tourId: null, steps: [], currentIndex: 0, status: "idle" }

export const tourStateAtom = atom(INITIAL_TOUR_STATE)

export const tourActiveAtom = atom((get) => get(tourStateAtom).active)
