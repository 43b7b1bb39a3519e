/*
 * Connects the row of dots to the slideshow through the atoms of one feed. A click writes the
 * slide atom, and the slideshow, which subscribes to it, starts the fade.
 */
import { useAtom, useAtomValue, useSetAtom } from "jotai"
import type { EntryType } from "@/core/records/list-entry"
import { SpotlightDots } from "@/entry/spotlight/spotlight-dots"
import { HEADER_FEEDS, MAX_SLIDES } from "./header-feed"
import { discoverHeaderSlideClicksAtom } from "./header-state"

export function DiscoverHeaderSlideDots({ feed, className }: { feed: EntryType; className?: string }) {
    const { slideAtom, countAtom } = HEADER_FEEDS[feed]
    const [slide, setSlide] = useAtom(slideAtom)
    // The number of media, which can exceed the number of slides: 20 media still give 12 dots.
    const count = useAtomValue(countAtom)
    const countClick = useSetAtom(discoverHeaderSlideClicksAtom)
    return (
        <SpotlightDots
            count={Math.min(count, MAX_SLIDES)}
            currentIndex={slide}
            unit="slide"
            onIndexChange={(index) => {
                setSlide(index)
                countClick((clicks) => clicks + 1)
            }}
            className={className}
        />
    )
}
