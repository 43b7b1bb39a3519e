import { atom } from "jotai"

export const libraryScannerModalOpenAtom = atom(false)

/** A scan that this client asked for is running. */
export const libraryScanningAtom = atom(false)
