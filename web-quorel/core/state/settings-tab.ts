import { atom } from "jotai"

/** The selected tab of the settings page. To lead the user to a setting, select its tab here first. */
export const settingsSelectedTabAtom = atom("tovarin")
