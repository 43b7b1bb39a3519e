import { atom } from "jotai"

// The library explorer has these in a scope of its own, for drawers apart from home's.
export const unmatchedFileManagerOpenAtom = atom(false)
export const unknownMediaManagerOpenAtom = atom(false)
