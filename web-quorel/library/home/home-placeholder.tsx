import type { HomeItem } from "@/core/records/home-item"
import { DiscoverHeaderSkeleton } from "@/discover/header/discover-header-frame"
import { LibraryListsSkeleton } from "../collection/library-lists-skeleton"
import { ContinueWatchingHeaderPlaceholder } from "../header/continue-watching-header"
import { HomeToolbarPlaceholder } from "./home-toolbar"
import { HomeTop } from "./home-top"

/** Placeholder for the home screen. Reserves the height of the header and the toolbar. */
export function HomePlaceholder({ layout }: { layout: HomeItem[] }) {
    const firstType = layout[0]?.type
    const hasDiscoverHeader = firstType === "discover-header"
    const hasEpisodeHeader = firstType === "anime-continue-watching-header"
    return (
        <>
            <HomeTop
                layout={layout}
                hasEntries
                header={
                    <>
                        {hasDiscoverHeader && <DiscoverHeaderSkeleton />}
                        {hasEpisodeHeader && <ContinueWatchingHeaderPlaceholder />}
                    </>
                }
                toolbar={<HomeToolbarPlaceholder isRaised={hasDiscoverHeader || hasEpisodeHeader} />}
            />
            <LibraryListsSkeleton />
        </>
    )
}
