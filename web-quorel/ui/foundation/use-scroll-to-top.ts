import type { RefObject } from "react"
import { useUpdateEffect } from "./use-update-effect"

/** Scrolls a list to its first item whenever `view` changes, which identifies the current search, filter or page. */
export function useScrollToTop(list: RefObject<HTMLElement | null>, view: string): void {
    useUpdateEffect(() => {
        // Don't return the result: in new browsers it's a promise, which React would call as the cleanup function.
        list.current?.scrollTo({ top: 0 })
    }, [view])
}
