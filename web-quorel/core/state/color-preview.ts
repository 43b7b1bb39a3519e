import { atom } from "jotai"

/** Colors that the user is trying out. While set, the page uses them instead of the saved colors. */
export const colorPreviewAtom = atom<{ backgroundColor: string; accentColor: string } | undefined>(undefined)
