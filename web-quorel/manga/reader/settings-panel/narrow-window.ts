import { useAtom } from "jotai"
import { useEffect, useLayoutEffect, useState } from "react"
import { toast } from "@/core/browser/toast"
import { useWindowWidth } from "@/core/browser/window-width"
import { type MangaReadingMode, mangaReadingModeAtom } from "../reader-settings"

const NARROW_BELOW = 950

export const useIsNarrowWindow = () => useWindowWidth() < NARROW_BELOW

/** Two pages side by side need room. Gives the function that chooses a mode, where there is enough for it. */
export function useReadingModeChoice(isNarrow: boolean) {
    const [mode, setMode] = useAtom(mangaReadingModeAtom)
    const [refusedMode, setRefusedMode] = useState<MangaReadingMode>()
    useLayoutEffect(() => {
        if (refusedMode) setRefusedMode(undefined)
    }, [refusedMode])
    return {
        mode,
        /** A field shows what was chosen until it is given another value: so it takes back what is refused. */
        shownMode: refusedMode ?? mode,
        chooseMode(chosen: MangaReadingMode) {
            if (chosen !== "double-page" || !isNarrow) return setMode(chosen)
            tellOfNarrowWindow()
            setRefusedMode(chosen)
        },
    }
}

/** However the mode was reached, a narrow window ends it. */
export function useNarrowWindowRule(): void {
    const isNarrow = useIsNarrowWindow()
    const [mode, setMode] = useAtom(mangaReadingModeAtom)
    useEffect(() => {
        if (!isNarrow || mode !== "double-page") return
        tellOfNarrowWindow()
        setMode("long-strip")
    }, [isNarrow, mode, setMode])
}

const tellOfNarrowWindow = () => toast.error("Double page mode is not supported on small screens.")
