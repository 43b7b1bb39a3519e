import { atom } from "jotai"

/**
 * "base": the home screen shows its items. "detailed": it shows the library with search and filters, unless the library
 * is empty.
 */
export const libraryViewModeAtom = atom<"base" | "detailed">("base")
