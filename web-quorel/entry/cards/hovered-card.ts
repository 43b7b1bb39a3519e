import { atom } from "jotai"

/** The card whose popup the mouse is over. Only that one plays its trailer. */
export const mediaEntryCardHoveredMediaIdAtom = atom<number | undefined>(undefined)
