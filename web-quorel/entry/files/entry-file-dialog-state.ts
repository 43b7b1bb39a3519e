import { atom } from "jotai"

export type EntryFileAction = "download" | "unmatch" | "delete"

/** The action whose dialog is open. */
export const entryFileDialogAtom = atom<EntryFileAction | null>(null)
