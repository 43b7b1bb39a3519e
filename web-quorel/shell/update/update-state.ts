import { atom } from "jotai"
import { desktopUpdateModalOpenAtom } from "@/core/state/desktop-update"

/**
 * Shared with the desktop application's update dialog. Only one of the two dialogs is ever mounted, and the settings
 * page can open either.
 */
export const updateModalOpenAtom = desktopUpdateModalOpenAtom

export const downloadReleaseModalOpenAtom = atom(false)
