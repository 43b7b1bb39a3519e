import { useAtom, useAtomValue } from "jotai"
import { createContext, useContext } from "react"
import { useIsWindowBelow } from "@/core/browser/window-width"
import { type MangaReadingMode, mangaReadingModeAtom } from "./reader-settings"
import { sourcesWithoutPageSizesAtom } from "./reader-view-state"

const NARROW_BELOW = 950

export const useIsNarrowWindow = () => useIsWindowBelow(NARROW_BELOW)

/** Provider of the chapter in the reader. Unlike `currentMangaChapterAtom`, it's still set while the reader closes. */
export const ReaderSourceContext = createContext("")

/**
 * Returns the mode that replaces double pages if the window is too narrow or the source has no page sizes. Undefined if
 * neither applies.
 */
export function useDoublePageSubstitute(): MangaReadingMode | undefined {
    const isNarrow = useIsNarrowWindow()
    const lacksSizes = useAtomValue(sourcesWithoutPageSizesAtom).includes(useContext(ReaderSourceContext))
    if (isNarrow) return "long-strip"
    return lacksSizes ? "paged" : undefined
}

/**
 * Returns the active reading mode and a function to change it. Double pages stay selected while another mode replaces
 * them.
 */
export function useMangaReadingMode() {
    const [chosen, choose] = useAtom(mangaReadingModeAtom)
    const substitute = useDoublePageSubstitute()
    return [chosen === "double-page" ? (substitute ?? chosen) : chosen, choose] as const
}
