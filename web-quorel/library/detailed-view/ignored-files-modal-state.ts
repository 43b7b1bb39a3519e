/*
 * Shares whether the ignored files drawer is open. It starts closed.
 */
import { atom } from "jotai"

export const ignoredFilesModalOpenAtom = atom(false)
