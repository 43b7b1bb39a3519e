import { atom } from "jotai"

/** The menu on the anime's page opens the dialog. */
export const entryMetadataModalOpenAtom = atom(false)
