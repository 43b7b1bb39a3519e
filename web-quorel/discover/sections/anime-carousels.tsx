import { type Ref, useRef } from "react"
import { MediaEntryCard } from "@/entry/cards/media-entry-card"
import { MediaCardCarousel } from "./media-card-carousel"
import { byMeanScore, readMedia } from "./page-media"
import { SectionGenreSelector } from "./section-genre-selector"
import {
    discoverPastSeasonGenresAtom,
    discoverTopSeasonGenresAtom,
    discoverTrendingGenresAtom,
    type GenresAtom,
} from "./section-genres"
import {
    useDiscoverPastSeasonAnime,
    useDiscoverTopSeasonAnime,
    useDiscoverTrendingAnime,
    useDiscoverTrendingMovies,
    useDiscoverUpcomingAnime,
} from "./section-requests"

export function DiscoverTrendingCarousel() {
    return <AnimeCarousel request={useDiscoverTrendingAnime()} genresAtom={discoverTrendingGenresAtom} />
}

export function DiscoverTopSeasonCarousel() {
    const row = useRef<HTMLDivElement>(null)
    const request = useDiscoverTopSeasonAnime(row)
    return <AnimeCarousel ref={row} request={request} genresAtom={discoverTopSeasonGenresAtom} bestFirst />
}

export function DiscoverPastSeasonCarousel() {
    const row = useRef<HTMLDivElement>(null)
    const request = useDiscoverPastSeasonAnime(row)
    return <AnimeCarousel ref={row} request={request} genresAtom={discoverPastSeasonGenresAtom} bestFirst />
}

export function DiscoverUpcomingCarousel() {
    const row = useRef<HTMLDivElement>(null)
    return <AnimeCarousel ref={row} request={useDiscoverUpcomingAnime(row)} />
}

export function DiscoverTrendingMoviesCarousel() {
    const row = useRef<HTMLDivElement>(null)
    return <AnimeCarousel ref={row} request={useDiscoverTrendingMovies(row)} />
}

interface AnimeCarouselProps {
    ref?: Ref<HTMLDivElement>
    request: ReturnType<typeof useDiscoverTrendingAnime>
    genresAtom?: GenresAtom
    bestFirst?: boolean
}

function AnimeCarousel({ ref, request, genresAtom, bestFirst }: AnimeCarouselProps) {
    const media = readMedia(request.data)
    if (bestFirst) media.sort(byMeanScore)
    return (
        <MediaCardCarousel
            ref={ref}
            genreSelector={genresAtom && <SectionGenreSelector genresAtom={genresAtom} />}
            request={request}
            cards={media.map((anime) => (
                <MediaEntryCard key={anime.id} type="anime" media={anime} showLibraryBadge showTrailer />
            ))}
        />
    )
}
