import { atom } from "jotai"

export const libraryScannerModalOpenAtom = atom(false)

/** Whether a scan that this client started is running. */
export const libraryScanningAtom = atom(false)
