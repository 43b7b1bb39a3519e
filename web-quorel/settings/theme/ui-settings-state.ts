import { atom } from "jotai"

/** The selected tab of the UI settings. Kept until the page reloads, even if the user opens other settings. */
export const uiSettingsPanelTabAtom = atom("main")
