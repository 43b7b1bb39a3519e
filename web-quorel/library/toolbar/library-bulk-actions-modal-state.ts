import { atom } from "jotai"

export const libraryBulkActionsModalOpenAtom = atom(false)
