/*
 * Shows the text over the banner and the dots below it. The details describe the displayed media,
 * while the dots belong to the requested feed, so the two can differ during a switch between anime
 * and manga.
 */
import { useAtomValue, useSetAtom } from "jotai"
import type { EntryType } from "@/core/records/list-entry"
import { SpotlightDetails } from "@/entry/spotlight/spotlight-details"
import { DiscoverHeaderSlideDots } from "./discover-header-slide-dots"
import { describeEpisodes } from "./episode-count-text"
import { discoverHeaderFadingAtom, discoverHeaderHoveredAtom, type HeaderMedia } from "./header-state"

/** `type` is the type of the displayed media. `feed` may already be the other type, whose media are still loading. */
export function DiscoverPageHeaderDetails({ media, type, feed }: HeaderMedia & { feed: EntryType }) {
    const isFading = useAtomValue(discoverHeaderFadingAtom)
    // Hovering has two effects through this atom: the slideshow's interval stops, and the banner's
    // trailer starts to load.
    const setHovered = useSetAtom(discoverHeaderHoveredAtom)
    // Undefined for movies and unknown numbers, in which case no paragraph is rendered.
    const episodes = describeEpisodes(media)
    return (
        <SpotlightDetails
            media={media}
            type={type}
            isLeaving={isFading}
            onHoverChange={setHovered}
            facts={episodes && <p className="text-sm text-white/75 tabular-nums">{episodes}</p>}
        >
            <DiscoverHeaderSlideDots feed={feed} className="mt-6" />
        </SpotlightDetails>
    )
}
