import { atom } from "jotai"

/** The link most recently opened in an external player, so that the user can open it again. */
export const externalPlayerUrlAtom = atom<string | null>(null)
