import { useSetAtom } from "jotai"
import { useContext, useEffect, useLayoutEffect, useRef, useState } from "react"
import { toast } from "@/core/browser/toast"
import type { MangaReadingMode } from "../reader-settings"
import { sourcesWithoutPageSizesAtom } from "../reader-view-state"
import { ReaderSourceContext, useIsNarrowWindow, useMangaReadingMode } from "../reading-mode"

export function useReadingModeChoice() {
    const [mode, choose] = useMangaReadingMode()
    const isNarrow = useIsNarrowWindow()
    const source = useContext(ReaderSourceContext)
    const setSourcesWithoutSizes = useSetAtom(sourcesWithoutPageSizesAtom)
    const [refusedMode, setRefusedMode] = useState<MangaReadingMode>()
    useLayoutEffect(() => {
        if (refusedMode) setRefusedMode(undefined)
    }, [refusedMode])

    return {
        mode,
        /**
         * Value for the mode selector, which shows the user's choice until its value changes. After a rejected choice,
         * this is the rejected mode for one render, so that the value changes back to the actual mode.
         */
        shownMode: refusedMode ?? mode,
        chooseMode(chosen: MangaReadingMode) {
            if (chosen === "double-page") {
                if (isNarrow) {
                    tellOfNarrowWindow()
                    return setRefusedMode(chosen)
                }
                // Forget that the source returned no page sizes, so that double pages are tried again.
                setSourcesWithoutSizes((sources) => sources.filter((other) => other !== source))
            }
            choose(chosen)
        },
    }
}

/** Shows a message if the window becomes too narrow while double pages are shown. */
export function useNarrowWindowMessage(): void {
    const isNarrow = useIsNarrowWindow()
    const [mode] = useMangaReadingMode()
    const modeBefore = useRef(mode)
    useEffect(() => {
        if (isNarrow && modeBefore.current === "double-page") tellOfNarrowWindow()
        modeBefore.current = mode
    }, [isNarrow, mode])
}

const tellOfNarrowWindow = () => toast.error("Double page mode is not supported on small screens.")
