import { atom } from "jotai"
import { desktopUpdateModalOpenAtom } from "@/core/state/desktop-update"

/** The desktop application's dialog has the same state: only one of the two ever stands, and the settings open it. */
export const updateModalOpenAtom = desktopUpdateModalOpenAtom

export const downloadReleaseModalOpenAtom = atom(false)
