import {
    DiscoverPastSeasonCarousel,
    DiscoverTopSeasonCarousel,
    DiscoverTrendingCarousel,
    DiscoverTrendingMoviesCarousel,
    DiscoverUpcomingCarousel,
} from "../sections/anime-carousels"
import { DiscoverAiredRecently } from "../sections/discover-aired-recently"
import { DiscoverMissedSequels } from "../sections/discover-missed-sequels"
import { DiscoverSection } from "./discover-section"

export function DiscoverAnimeTab() {
    return (
        <>
            <DiscoverSection title="Trending Right Now" data-discover-page-anime-trending-container>
                <DiscoverTrendingCarousel />
            </DiscoverSection>
            <DiscoverAiredRecently />
            <DiscoverSection title="Top of the Season" data-discover-page-anime-highest-rated-container>
                <DiscoverTopSeasonCarousel />
            </DiscoverSection>
            <DiscoverSection title="Best of Last Season" data-discover-page-anime-highest-rated-container>
                <DiscoverPastSeasonCarousel />
            </DiscoverSection>
            <DiscoverMissedSequels />
            <DiscoverSection title="Coming Soon" data-discover-page-anime-upcoming-container>
                <DiscoverUpcomingCarousel />
            </DiscoverSection>
            <DiscoverSection title="Trending Movies" data-discover-page-anime-trending-movies-container>
                <DiscoverTrendingMoviesCarousel />
            </DiscoverSection>
        </>
    )
}
