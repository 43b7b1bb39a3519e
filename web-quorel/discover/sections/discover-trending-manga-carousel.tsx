import { MediaEntryCard } from "@/entry/cards/media-entry-card"
import { MediaCardCarousel } from "./media-card-carousel"
import { readMedia } from "./page-media"
import { SectionGenreSelector } from "./section-genre-selector"
import { discoverMangaGenresAtom } from "./section-genres"
import { useDiscoverTrendingManga } from "./section-requests"

export function DiscoverTrendingMangaCarousel({ country }: { country?: string }) {
    const { data, isError, refetch } = useDiscoverTrendingManga(country)
    return (
        <MediaCardCarousel
            genreSelector={<SectionGenreSelector genresAtom={discoverMangaGenresAtom} />}
            cards={readMedia(data)?.map((manga) => <MediaEntryCard key={manga.id} type="manga" media={manga} />)}
            isError={isError}
            refetch={refetch}
        />
    )
}
