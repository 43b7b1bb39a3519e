import { useAtom } from "jotai"
import { type MangaPageFit, type MangaReadingMode, mangaPageFitAtom } from "./reader-settings"
import { useIsNarrowWindow, useMangaReadingMode } from "./reading-mode"

/** What a mode begins with. */
export function getDefaultPageFit(mode: MangaReadingMode, isNarrow: boolean): MangaPageFit {
    if (mode !== "long-strip") return "contain"
    return isNarrow ? "cover" : "larger"
}

/** How pages are fitted into the view, and how to choose another way. Until the user does, mode and window decide. */
export function useMangaPageFit() {
    const [chosen, choose] = useAtom(mangaPageFitAtom)
    const [mode] = useMangaReadingMode()
    const byDefault = getDefaultPageFit(mode, useIsNarrowWindow())
    return [chosen ?? byDefault, choose] as const
}
