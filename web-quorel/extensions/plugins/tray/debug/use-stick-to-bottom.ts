import { useLayoutEffect, useRef } from "react"

const NEAR_END = 48

/** Keeps a scrollable element at its end when entries are added, unless the user has scrolled up. */
export function useStickToBottom<Element extends HTMLElement>(newest: unknown) {
    const view = useRef<Element>(null)
    const isFollowing = useRef(true)

    // biome-ignore lint/correctness/useExhaustiveDependencies: scrolls whenever an entry is added
    useLayoutEffect(() => {
        if (isFollowing.current) view.current?.scrollTo({ top: view.current.scrollHeight })
    }, [newest])

    return {
        ref: view,
        onScroll: () => {
            if (!view.current) return
            const { scrollHeight, scrollTop, clientHeight } = view.current
            isFollowing.current = scrollHeight - scrollTop - clientHeight <= NEAR_END
        },
    }
}
