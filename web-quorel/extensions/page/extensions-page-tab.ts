import { atom } from "jotai"

/** The selected tab: "installed" or "marketplace". The URL may contain other values, for which no tab is shown. */
export const extensionsPageTabAtom = atom("installed")
