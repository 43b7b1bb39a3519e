import { atom } from "jotai"

// The library explorer has its own scope for these atoms, so that its drawers open independently of the home page's.
export const unmatchedFileManagerOpenAtom = atom(false)
export const unknownMediaManagerOpenAtom = atom(false)
