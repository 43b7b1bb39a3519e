import { atom } from "jotai"

/** Whether the metadata dialog is open. The menu on the anime's page opens it. */
export const entryMetadataModalOpenAtom = atom(false)
