import { atom } from "jotai"

/** The last link that was opened in an external player, so that the user can open it again. */
export const externalPlayerUrlAtom = atom<string | null>(null)
