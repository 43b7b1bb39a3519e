import { atom } from "jotai"

/** Stays as it is while the page lives, also when another tab of the settings is opened. */
export const uiSettingsPanelTabAtom = atom("main")
