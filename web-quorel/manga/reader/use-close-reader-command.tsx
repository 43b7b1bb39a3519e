import { useEffect } from "react"
import { useTovCommandInjectables } from "@/core/state/tov-command-injectables"
import { useSetCurrentMangaChapter } from "./current-chapter"

const GROUP = "close-manga-reader"

/** The command palette closes the reader. */
export function useCloseReaderCommand(): void {
    const { inject, remove } = useTovCommandInjectables()
    const setChapter = useSetCurrentMangaChapter()

    useEffect(() => {
        inject(GROUP, {
            priority: 105,
            filter: ({ item, input }) => !input || item.value.toLowerCase().includes(input.toLowerCase()),
            items: [
                {
                    id: "close-reader",
                    value: "Close reader",
                    heading: "Reader",
                    priority: 100,
                    render: () => <p>Close reader</p>,
                    onSelect: ({ ctx }) => {
                        setChapter(undefined)
                        ctx.close()
                    },
                },
            ],
        })
        return () => remove(GROUP)
    }, [inject, remove, setChapter])
}
