import { atom } from "jotai"

/** What can be done with several files of an anime at once. */
export type EntryFileAction = "download" | "unmatch" | "delete"

/** The menu on the anime's page opens the dialog of an action. */
export const entryFileDialogAtom = atom<EntryFileAction | null>(null)
