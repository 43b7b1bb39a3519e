import { useAtom } from "jotai"
import { type MangaPageFit, type MangaReadingMode, mangaPageFitAtom } from "./reader-settings"
import { useIsNarrowWindow, useMangaReadingMode } from "./reading-mode"

/** Returns the page fit that a reading mode uses by default. */
export function getDefaultPageFit(mode: MangaReadingMode, isNarrow: boolean): MangaPageFit {
    if (mode !== "long-strip") return "contain"
    return isNarrow ? "cover" : "larger"
}

/**
 * Returns how pages are fitted into the view, and a function to change this. The default depends on the reading mode
 * and the window's width.
 */
export function useMangaPageFit() {
    const [chosen, choose] = useAtom(mangaPageFitAtom)
    const [mode] = useMangaReadingMode()
    const byDefault = getDefaultPageFit(mode, useIsNarrowWindow())
    return [chosen ?? byDefault, choose] as const
}
