import { atom } from "jotai"

export const libraryToolsOpenAtom = atom(false)
