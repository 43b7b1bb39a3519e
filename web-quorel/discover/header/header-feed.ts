import type { createStore } from "jotai"
import type { EntryType } from "@/core/records/list-entry"
import type { MangaMedia } from "@/core/records/manga"
import { prefersReducedMotion } from "@/ui/foundation/reduced-motion"
import {
    discoverHeaderAnimeSlideAtom,
    discoverHeaderAnimeSlideCountAtom,
    discoverHeaderFadingAtom,
    discoverHeaderHoveredAtom,
    discoverHeaderMangaSlideAtom,
    discoverHeaderMangaSlideCountAtom,
    discoverHeaderMediaAtom,
    discoverHeaderSlideClicksAtom,
} from "./header-state"

export const MOST_SLIDES = 12
const FADE_DURATION = 900

export const HEADER_FEEDS = {
    anime: {
        slideAtom: discoverHeaderAnimeSlideAtom,
        countAtom: discoverHeaderAnimeSlideCountAtom,
        interval: 12_000,
        /** A chosen slide stays for a whole interval. */
        restartsOnClick: true,
        /** Other genres show at once. Otherwise they come with the next slide. */
        followsReply: true,
    },
    manga: {
        slideAtom: discoverHeaderMangaSlideAtom,
        countAtom: discoverHeaderMangaSlideCountAtom,
        interval: 6_000,
        restartsOnClick: false,
        followsReply: false,
    },
}

export interface HeaderFeed {
    /** Takes the trending media, whenever others have come. */
    offer: (media: MangaMedia[] | undefined) => void
    /** Runs the show until the returned function is called. */
    start: () => () => void
}

/**
 * Decides what the discover header shows, and when it fades to the next. `isInUse` tells that it must not move on now, since
 * the keyboard's place would be gone with the slide.
 */
export function createHeaderFeed(
    store: ReturnType<typeof createStore>,
    type: EntryType,
    isInUse: () => boolean,
): HeaderFeed {
    const { slideAtom, countAtom, interval, restartsOnClick, followsReply } = HEADER_FEEDS[type]
    let slides: MangaMedia[] | undefined
    let shownIndex = 0
    /** Differs from the shown one while that fades. */
    let nextIndex = 0
    let hasShown = false
    let fade: ReturnType<typeof setTimeout> | undefined
    let clock: ReturnType<typeof setInterval> | undefined

    function show(): void {
        const media = slides?.[shownIndex]
        if (!media) return
        hasShown = true
        store.set(discoverHeaderMediaAtom, { type, media })
    }

    function fadeTo(index: number): void {
        nextIndex = index
        store.set(discoverHeaderFadingAtom, true)
        clearTimeout(fade)
        fade = setTimeout(() => {
            shownIndex = index
            store.set(slideAtom, index)
            show()
            store.set(discoverHeaderFadingAtom, false)
        }, FADE_DURATION)
    }

    function goWhereAsked(): void {
        const asked = store.get(slideAtom)
        if (asked !== nextIndex) fadeTo(asked)
    }

    function advance(): void {
        const count = Math.min(slides?.length ?? 0, MOST_SLIDES)
        if (count < 2 || store.get(discoverHeaderFadingAtom) || isInUse() || prefersReducedMotion()) return
        fadeTo(shownIndex + 1 < count ? shownIndex + 1 : 0)
    }

    function restartClock(): void {
        clearInterval(clock)
        if (!store.get(discoverHeaderHoveredAtom)) clock = setInterval(advance, interval)
    }

    return {
        offer(media) {
            slides = media
            if (slides && !hasShown) store.set(countAtom, slides.length)
            if (followsReply || !hasShown) show()
        },
        start() {
            const ends = [
                store.sub(slideAtom, goWhereAsked),
                store.sub(discoverHeaderHoveredAtom, restartClock),
                ...(restartsOnClick ? [store.sub(discoverHeaderSlideClicksAtom, restartClock)] : []),
            ]
            restartClock()
            // The last visit ended at another slide than the first.
            goWhereAsked()
            return () => {
                for (const end of ends) end()
                clearInterval(clock)
                clearTimeout(fade)
                store.set(discoverHeaderFadingAtom, false)
            }
        },
    }
}
