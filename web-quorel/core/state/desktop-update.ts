import { atom } from "jotai"

export const desktopUpdateModalOpenAtom = atom(false)

/** True from when the user starts to install an update until the installation fails. Includes the download. */
export const desktopUpdateInstallingAtom = atom(false)

/** True once the application is about to quit for an update. Never reset. */
export const desktopUpdateInstalledAtom = atom(false)
