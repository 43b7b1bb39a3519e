/*
 * Shares whether the sign-out dialog is open between the menus and the dialog.
 */
import { atom } from "jotai"

export const signOutDialogOpenAtom = atom(false)
