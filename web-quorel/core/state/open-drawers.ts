import { atom } from "jotai"

/** The ids of the drawers that are open now. */
export const openDrawersAtom = atom<string[]>([])
