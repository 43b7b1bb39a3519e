import { atom } from "jotai"

/** The server is saving media for offline use. */
export const syncIsActiveAtom = atom(false)
