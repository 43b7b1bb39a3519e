import { atom } from "jotai"

export const chapterReaderSettingsOpenAtom = atom(false)
