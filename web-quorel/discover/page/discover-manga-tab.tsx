import { DiscoverTrendingMangaCarousel } from "../sections/discover-trending-manga-carousel"
import { DiscoverSection } from "./discover-section"

export function DiscoverMangaTab() {
    return (
        <>
            <DiscoverSection title="Trending Manga" data-discover-page-manga-trending-container>
                <DiscoverTrendingMangaCarousel country="JP" />
            </DiscoverSection>
            <DiscoverSection title="Trending Manhwa" data-discover-page-manga-trending-manhwa-container>
                <DiscoverTrendingMangaCarousel country="KR" />
            </DiscoverSection>
            <DiscoverSection title="Trending Manhua" data-discover-page-manga-trending-manhua-container>
                <DiscoverTrendingMangaCarousel country="CN" />
            </DiscoverSection>
        </>
    )
}
