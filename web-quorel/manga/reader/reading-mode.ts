import { useAtom, useAtomValue } from "jotai"
import { createContext, useContext } from "react"
import { useIsWindowBelow } from "@/core/browser/window-width"
import { type MangaReadingMode, mangaReadingModeAtom } from "./reader-settings"
import { sourcesWithoutPageSizesAtom } from "./reader-view-state"

const NARROW_BELOW = 950

export const useIsNarrowWindow = () => useIsWindowBelow(NARROW_BELOW)

/** Where the chapter around comes from, also while its reader slides away. */
export const ReaderSourceContext = createContext("")

/** What is shown in place of two pages side by side, where these lack the room, or nobody knows which go together. */
export function useDoublePageSubstitute(): MangaReadingMode | undefined {
    const isNarrow = useIsNarrowWindow()
    const lacksSizes = useAtomValue(sourcesWithoutPageSizesAtom).includes(useContext(ReaderSourceContext))
    if (isNarrow) return "long-strip"
    return lacksSizes ? "paged" : undefined
}

/** The mode in force, and how to choose one. What the user has chosen stays chosen where it can't be had. */
export function useMangaReadingMode() {
    const [chosen, choose] = useAtom(mangaReadingModeAtom)
    const substitute = useDoublePageSubstitute()
    return [chosen === "double-page" ? (substitute ?? chosen) : chosen, choose] as const
}
