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

export const MAX_SLIDES = 12
const FADE_DURATION = 900

export const HEADER_FEEDS = {
    anime: {
        slideAtom: discoverHeaderAnimeSlideAtom,
        countAtom: discoverHeaderAnimeSlideCountAtom,
        interval: 12_000,
        /** Whether clicking a dot restarts the interval. */
        restartsOnClick: true,
        /**
         * Whether new results, such as those for another genre, are shown immediately instead of with the next slide.
         */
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
    /** Sets the trending media. Must be called whenever they change. */
    offer: (media: MangaMedia[] | undefined) => void
    /** Starts the slideshow, and returns a function that stops it. */
    start: () => () => void
}

/**
 * Controls which media the discover header shows and when it fades to the next. The header doesn't advance
 * automatically while `isInUse` returns true, because a focused link would disappear with its slide.
 */
export function createHeaderSlideshow(
    store: ReturnType<typeof createStore>,
    type: EntryType,
    isInUse: () => boolean,
): HeaderFeed {
    const { slideAtom, countAtom, interval, restartsOnClick, followsReply } = HEADER_FEEDS[type]
    let slides: MangaMedia[] | undefined
    let shownIndex = 0
    /** Index of the slide to which the header is fading. Equal to `shownIndex` unless a fade is running. */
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
        const count = Math.min(slides?.length ?? 0, MAX_SLIDES)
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
            // Fade to the slide where the last visit ended.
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
