import { atom } from "jotai"

export const videoCorePreferencesModalOpenAtom = atom(false)
export const videoCoreScreenshotFolderModalOpenAtom = atom(false)

export interface PendingScreenshot {
    /** A PNG picture. */
    blob: Blob
    /** Taken from the upscaled picture. */
    isAnime4K: boolean
}

/** Waits for a folder. */
export const videoCorePendingScreenshotAtom = atom<PendingScreenshot | null>(null)
