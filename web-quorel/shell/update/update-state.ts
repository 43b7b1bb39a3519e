import { atom } from "jotai"
import { desktopUpdateModalOpenAtom } from "@/core/state/desktop-update"

/**
 * Whether the update dialog is open. The desktop application's update dialog uses the same atom, so that the settings
 * page can open either.
 */
export const updateModalOpenAtom = desktopUpdateModalOpenAtom

export const downloadReleaseModalOpenAtom = atom(false)
