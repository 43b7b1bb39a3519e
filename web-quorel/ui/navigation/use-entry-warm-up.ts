import { type RefObject, useEffect, useRef } from "react"
import { runAfterScrolling } from "@/core/browser/page-scrolling"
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
    /** Whether to preload when the link comes near the viewport, even in modes that otherwise wait for a hover. */
    nearView: boolean
}

/**
 * Preloads the anime or manga entry that a link opens, and returns the event handlers that the link needs for this.
 * Does nothing for links to other pages.
 */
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

    // biome-ignore lint/correctness/useExhaustiveDependencies: a link with a new URL preloads again
    useEffect(() => {
        if (!watchesView || !link.current || !("IntersectionObserver" in window)) return
        let cancel: (() => void) | undefined
        const observer = new IntersectionObserver(
            (entries) => {
                // Don't preload links that only scroll past.
                cancel?.()
                if (!entries.at(-1)?.isIntersecting) return
                cancel = runAfterScrolling(() => {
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
                // Wait until scrolling ends, because a scrolling page moves links under the pointer that the user
                // didn't aim at.
                callOffHover.current = runAfterScrolling(warm)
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
