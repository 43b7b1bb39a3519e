import { atom } from "jotai"

/** IDs of the open drawers. */
export const openDrawersAtom = atom<string[]>([])
