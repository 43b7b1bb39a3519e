import { atom } from "jotai"

export const videoCorePreferencesModalOpenAtom = atom(false)
export const videoCoreScreenshotFolderModalOpenAtom = atom(false)

export interface PendingScreenshot {
    /** A PNG image. */
    blob: Blob
    /** Whether `Anime4KManager` upscaled the screenshot. */
    isAnime4K: boolean
}

/** The screenshot that is saved once the user has selected a folder. */
export const videoCorePendingScreenshotAtom = atom<PendingScreenshot | null>(null)
