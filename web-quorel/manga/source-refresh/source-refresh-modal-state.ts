/*
 * Shares whether the source refresh modal is open, initially closed.
 */
import { atom } from "jotai"

export const mangaSourceRefreshModalOpenAtom = atom(false)
