import { atom } from "jotai"

/** The selected tab: "installed" or "marketplace". The URL may set an unknown value, which selects no tab. */
export const extensionsPageTabAtom = atom("installed")
