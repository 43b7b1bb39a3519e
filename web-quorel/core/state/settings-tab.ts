import { atom } from "jotai"

/** The selected tab of the settings page. Changelog tours set this to open the page at a certain tab. */
export const settingsSelectedTabAtom = atom("tovarin")
