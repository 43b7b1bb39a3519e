import { atom } from "jotai"

export const desktopUpdateModalOpenAtom = atom(false)

/** True after the user clicks the install button, until the installation fails or the application quits. */
export const desktopUpdateInstallingAtom = atom(false)

/** True once the application is about to quit for an update. Never reset. */
export const desktopUpdateInstalledAtom = atom(false)
