import { atom } from "jotai"

/** Incremented to make the long strip scroll to the current page. */
export const mangaReaderScrollRequestAtom = atom(0)
