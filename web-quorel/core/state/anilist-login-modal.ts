import { atom } from "jotai"

export const anilistLoginModalOpenAtom = atom(false)
