import { useEffect } from "react"
import { useTovCommandInjectables } from "@/core/state/tov-command-injectables"
import { useSetCurrentMangaChapter } from "./current-chapter"

const GROUP = "close-manga-reader"

/** Adds "Close reader" to the command palette. */
export function useCloseReaderCommand(): void {
    const { inject, remove } = useTovCommandInjectables()
    const setChapter = useSetCurrentMangaChapter()

    useEffect(() => {
        inject(GROUP, {
            priority: 105,
            showBasedOnInput: "includes",
            items: [
                {
                    id: "close-reader",
                    value: "Close reader",
                    heading: "Reader",
                    priority: 100,
                    onSelect: () => setChapter(undefined),
                },
            ],
        })
        return () => remove(GROUP)
    }, [inject, remove, setChapter])
}
