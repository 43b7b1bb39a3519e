import { useLayoutEffect, useRef } from "react"

const NEAR_END = 48

/** For what scrolls: keeps the newest in view, unless the user has scrolled away from it. */
export function useFollowedEnd<Element extends HTMLElement>(newest: unknown) {
    const view = useRef<Element>(null)
    const isFollowing = useRef(true)

    // biome-ignore lint/correctness/useExhaustiveDependencies: scrolls whenever there is something newer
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
