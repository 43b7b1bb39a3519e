import { atom } from "jotai"

/** Any text may come from the address; others than "installed" and "marketplace" show nothing. */
export const extensionsPageTabAtom = atom("installed")
