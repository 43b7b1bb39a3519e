import { atom } from "jotai"

/** Colours that the user tries out. While there are any, the page is drawn in them and not in the saved ones. */
export const colorPreviewAtom = atom<{ backgroundColor: string; accentColor: string } | undefined>(undefined)
