import { atom } from "jotai"

/** The selected tab: "installed" or "marketplace". The URL may set any other text, which shows no tab. */
export const extensionsPageTabAtom = atom("installed")
