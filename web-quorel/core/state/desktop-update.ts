import { atom } from "jotai"

export const desktopUpdateModalOpenAtom = atom(false)

/**
 * True from the start of an update installation until it fails. The installation stops the server, so a missing server
 * isn't an error during this time.
 */
export const desktopUpdateInstallingAtom = atom(false)

/** True once the update is installed and the application is about to quit. Never reset. */
export const desktopUpdateInstalledAtom = atom(false)
