import { atom } from "jotai"

/** Each increment asks the long strip to show the current page. */
export const mangaReaderScrollRequestAtom = atom(0)
