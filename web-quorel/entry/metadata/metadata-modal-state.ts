/*
 * Holds whether the metadata dialog is open; it starts closed.
 */
import { atom } from "jotai"

export const entryMetadataModalOpenAtom = atom(false)
