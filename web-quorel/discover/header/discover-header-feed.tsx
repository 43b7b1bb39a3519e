/*
 * Requests the trending media of one type and hands them to a slideshow, which runs while the
 * component is mounted. The result reaches the header through atoms in the Jotai store.
 */
import { useStore } from "jotai"
import { useEffect, useMemo, useState } from "react"
import type { EntryType } from "@/core/records/list-entry"
import type { MangaMedia } from "@/core/records/manga"
import { readMedia } from "../sections/page-media"
import { useDiscoverTrendingAnime, useDiscoverTrendingManga } from "../sections/section-requests"
import { createHeaderSlideshow } from "./header-feed"

/** Supplies the header with trending media. Renders nothing. */
export function DiscoverHeaderFeed({ type }: { type: EntryType }) {
    return type === "anime" ? <AnimeFeed /> : <MangaFeed />
}

function AnimeFeed() {
    const { data } = useDiscoverTrendingAnime()
    // Memoized because `filter` returns a new array, and each new array is offered to the
    // slideshow again.
    const slides = useMemo(
        () => (data ? readMedia(data).filter(({ status }) => status !== "NOT_YET_RELEASED") : undefined),
        [data],
    )
    useHeaderFeed("anime", slides)
    return null
}

function MangaFeed() {
    const { data } = useDiscoverTrendingManga("JP")
    const slides = useMemo(() => (data ? readMedia(data) : undefined), [data])
    useHeaderFeed("manga", slides)
    return null
}

function useHeaderFeed(type: EntryType, slides: MangaMedia[] | undefined): void {
    const store = useStore()
    // Created once per mount, so a later change of `type` has no effect here. The header remounts
    // the feed through its `key` instead.
    const [feed] = useState(() => createHeaderSlideshow(store, type, isKeyboardInHeader))
    // Runs before `start` on mount, so media that are already cached are shown before the fade to
    // the saved slide begins.
    useEffect(() => feed.offer(slides), [feed, slides])
    useEffect(() => feed.start(), [feed])
}

function isKeyboardInHeader(): boolean {
    return !!document.querySelector("[data-discover-page-header] :focus-visible")
}
