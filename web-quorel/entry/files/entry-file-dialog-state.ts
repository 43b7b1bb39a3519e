import { atom } from "jotai"

/** An action for several files of an anime. */
export type EntryFileAction = "download" | "unmatch" | "delete"

/** The action whose dialog is open. Set by the menu on the anime's page. */
export const entryFileDialogAtom = atom<EntryFileAction | null>(null)
