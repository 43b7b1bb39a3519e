import { useAtom, useAtomValue } from "jotai"
import { type MangaPageFit, type MangaReadingMode, mangaPageFitAtom, mangaReadingModeAtom } from "./reader-settings"
import { useIsNarrowWindow } from "./settings-panel/narrow-window"

/** What a mode begins with. */
export function getDefaultPageFit(mode: MangaReadingMode, isNarrow: boolean): MangaPageFit {
    if (mode !== "long-strip") return "contain"
    return isNarrow ? "cover" : "larger"
}

/** How pages are fitted into the view, and how to choose another way. Until the user does, mode and window decide. */
export function useMangaPageFit() {
    const [chosen, choose] = useAtom(mangaPageFitAtom)
    const byDefault = getDefaultPageFit(useAtomValue(mangaReadingModeAtom), useIsNarrowWindow())
    return [chosen ?? byDefault, choose] as const
}
