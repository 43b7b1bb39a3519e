import { atom } from "jotai"
import type { InSightData } from "@/core/records/video-core-messages"

// State of the panel that shows an episode's characters. Shared by all players on the page.
export const inSightOpenAtom = atom(false)
export const inSightDataAtom = atom<InSightData | null>(null)
