import { MediaEntryCard } from "@/entry/cards/media-entry-card"
import { MediaCardCarousel } from "./media-card-carousel"
import { readMedia } from "./page-media"
import { SectionGenreSelector } from "./section-genre-selector"
import { discoverMangaGenresAtom } from "./section-genres"
import { useDiscoverTrendingManga } from "./section-requests"

export function DiscoverTrendingMangaCarousel({ country }: { country?: string }) {
    const request = useDiscoverTrendingManga(country)
    return (
        <MediaCardCarousel
            genreSelector={<SectionGenreSelector genresAtom={discoverMangaGenresAtom} />}
            request={request}
            cards={readMedia(request.data).map((manga) => <MediaEntryCard key={manga.id} type="manga" media={manga} />)}
        />
    )
}
