import { atom } from "jotai"

// The library explorer has its own scope for these atoms, so that its drawers are separate from those of the home page.
export const unmatchedFileManagerOpenAtom = atom(false)
export const unknownMediaManagerOpenAtom = atom(false)
