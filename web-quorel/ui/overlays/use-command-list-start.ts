import { useRef } from "react"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

/** What changes a list may take a moment to do so. */
const CHANGING_TIME = 100

/** Brings a command list back to its top, where the first item is selected. An effect may return what it returns. */
export function useCommandListStart(selectItem: (value: string) => void) {
    const listRef = useRef<HTMLDivElement>(null)

    const goToStart = useLatestCallback(() => {
        const timer = setTimeout(() => {
            listRef.current?.scrollTo({ top: 0 })
            const first = listRef.current?.querySelector("[cmdk-item]")?.getAttribute("data-value")
            if (first) selectItem(first)
        }, CHANGING_TIME)
        return () => clearTimeout(timer)
    })
    return { listRef, goToStart }
}
