import { atom } from "jotai"

export const anilistLoginModalOpenAtom = atom(false)

/**
 * The AniList token that the user has just entered. The login page accepts this token without asking for confirmation.
 */
export const enteredAnilistTokenAtom = atom<string | undefined>(undefined)
