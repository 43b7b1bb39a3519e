import { atom } from "jotai"

/** The settings page's selected tab. Whoever points at a setting selects its tab first. */
export const settingsSelectedTabAtom = atom("tovarin")
