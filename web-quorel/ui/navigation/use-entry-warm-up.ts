import { type RefObject, useEffect, useRef } from "react"
import { whenPageRests } from "@/core/browser/page-scrolling"
import { prefetchEntryFromHref } from "@/core/navigation/entry-prefetcher"
import {
    getLinkPreloadDelay,
    isIntentPreloadMode,
    isNavigationPreloadEnabled,
    isViewportPreloadMode,
    type NavigationPreloadMode,
} from "@/core/state/navigation-preload"
import { useLatestCallback } from "@/ui/foundation/use-latest-callback"

interface EntryWarmUpOptions {
    mode: NavigationPreloadMode
    bypassBudget: boolean
    /** Also warms when the link nears the view in the modes that wait for the pointer. */
    nearView: boolean
}

/** Loads the entry page that a link leads to before the user opens it. Links to other pages warm nothing. */
export function useEntryWarmUp(
    link: RefObject<HTMLAnchorElement | null>,
    href: string,
    { mode, bypassBudget, nearView }: EntryWarmUpOptions,
) {
    const callOffHover = useRef<() => void>(undefined)
    const isIntentMode = isIntentPreloadMode(mode)
    const watchesView = isViewportPreloadMode(mode) || (nearView && isIntentMode)

    const warm = useLatestCallback(() => {
        if (isNavigationPreloadEnabled(mode)) prefetchEntryFromHref(href, { bypassBudget })
    })

    const cancelHover = useLatestCallback(() => callOffHover.current?.())
    useEffect(() => cancelHover, [cancelHover])

    // biome-ignore lint/correctness/useExhaustiveDependencies: a link that leads elsewhere warms again
    useEffect(() => {
        if (!watchesView || !link.current || !("IntersectionObserver" in window)) return
        let cancel: (() => void) | undefined
        const observer = new IntersectionObserver(
            (entries) => {
                // A long list that passes by warms nothing.
                cancel?.()
                if (!entries.at(-1)?.isIntersecting) return
                cancel = whenPageRests(() => {
                    observer.disconnect()
                    warm()
                })
            },
            { rootMargin: "120px 0px" },
        )
        observer.observe(link.current)
        return () => {
            cancel?.()
            observer.disconnect()
        }
    }, [watchesView, href, mode, link, warm])

    return {
        hover() {
            cancelHover()
            if (!isIntentMode) return
            const timer = setTimeout(() => {
                // Nobody asked for a link that the scrolling page brings under the pointer.
                callOffHover.current = whenPageRests(warm)
            }, getLinkPreloadDelay(mode))
            callOffHover.current = () => clearTimeout(timer)
        },
        leave: cancelHover,
        focus() {
            if (isIntentMode) warm()
        },
        touch: warm,
        press() {
            cancelHover()
            warm()
        },
    }
}
