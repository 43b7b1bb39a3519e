import { atom } from "jotai"

/** The link last opened in an external player, so that it can be opened again. */
export const externalPlayerUrlAtom = atom<string | null>(null)
