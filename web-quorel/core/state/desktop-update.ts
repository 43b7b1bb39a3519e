import { atom } from "jotai"

export const desktopUpdateModalOpenAtom = atom(false)

/**
 * Whether the user has started to install an update, which may have to be downloaded first. Reset only if the
 * installation fails.
 */
export const desktopUpdateInstallingAtom = atom(false)

/** True once the application is about to quit for an update. Never reset. */
export const desktopUpdateInstalledAtom = atom(false)
