import { atom } from "jotai"

/** Whether the server is saving media for offline use. */
export const syncIsActiveAtom = atom(false)
