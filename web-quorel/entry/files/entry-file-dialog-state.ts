import { atom } from "jotai"

export type EntryFileAction = "download" | "unmatch" | "delete"

/** The action whose dialog is open. The user selects it in the menu on the anime's page. */
export const entryFileDialogAtom = atom<EntryFileAction | null>(null)
