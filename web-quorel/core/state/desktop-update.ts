import { atom } from "jotai"

export const desktopUpdateModalOpenAtom = atom(false)

/** From the start of an installation until it fails: the server goes away meanwhile, which is no fault then. */
export const desktopUpdateInstallingAtom = atom(false)

/** The application is about to quit. Stays true. */
export const desktopUpdateInstalledAtom = atom(false)
