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
        /** A field shows what was chosen until it is given another value: so it takes back what is refused. */
        shownMode: refusedMode ?? mode,
        chooseMode(chosen: MangaReadingMode) {
            if (chosen === "double-page") {
                if (isNarrow) {
                    tellOfNarrowWindow()
                    return setRefusedMode(chosen)
                }
                // Who asks for pairs again has the source asked again for its pages' sizes.
                setSourcesWithoutSizes((sources) => sources.filter((other) => other !== source))
            }
            choose(chosen)
        },
    }
}

/** Says why pairs of pages have become a strip: when the window becomes narrow, not when the reader opens in one. */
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
