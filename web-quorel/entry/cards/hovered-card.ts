import { atom } from "jotai"

/** ID of the media whose card popup is under the mouse. Only this popup plays its trailer. */
export const mediaEntryCardHoveredMediaIdAtom = atom<number | undefined>(undefined)
