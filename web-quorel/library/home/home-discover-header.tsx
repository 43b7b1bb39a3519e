import { useAtomValue } from "jotai"
import { DiscoverPageHeader, DiscoverTrendingCarousel, DiscoverTrendingMangaCarousel } from "../places"
import { homeDiscoverHeaderTypeAtom } from "./home-discover-header-type"

/** The discover page's header, with the carousel that feeds it out of sight. */
export function HomeDiscoverHeader() {
    const headerType = useAtomValue(homeDiscoverHeaderTypeAtom)
    return (
        <>
            <DiscoverPageHeader />
            <div className="pointer-events-none invisible h-0 overflow-hidden">
                {headerType === "manga" ? (
                    <DiscoverTrendingMangaCarousel country="JP" forDiscoverHeader />
                ) : (
                    <DiscoverTrendingCarousel />
                )}
            </div>
        </>
    )
}
