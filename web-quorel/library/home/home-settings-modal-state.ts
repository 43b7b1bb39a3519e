/*
 * Shares one open flag between components, starting as closed.
 */
import { atom } from "jotai"

export const homeSettingsModalOpenAtom = atom(false)
