import { atom } from "jotai"
import type { InSightData } from "@/core/records/video-core-messages"

// One panel for the page, whichever player shows it.
export const inSightOpenAtom = atom(false)
export const inSightDataAtom = atom<InSightData | null>(null)
