import { atom } from "jotai"

export const chapterDownloadsModalOpenAtom = atom(false)
