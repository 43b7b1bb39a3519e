import { atom } from "jotai"

export const anilistLoginModalOpenAtom = atom(false)

/** What the user has just entered as their AniList token: this one logs in without a question. */
export const enteredAnilistTokenAtom = atom<string | undefined>(undefined)
