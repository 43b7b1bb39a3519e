import { useAtomValue } from "jotai"
import { type RefObject, useState } from "react"
import { useAnilistListAnime } from "@/core/api/anilist"
import { useAnilistListManga } from "@/core/api/manga"
import { useHasBeenInView } from "@/ui/foundation/use-has-been-in-view"
import { getPreviousSeason, getSeason } from "./anime-season"
import {
    discoverMangaGenresAtom,
    discoverPastSeasonGenresAtom,
    discoverTopSeasonGenresAtom,
    discoverTrendingGenresAtom,
    type GenresAtom,
} from "./section-genres"

const FIRST_PAGE = { page: 1, perPage: 20 }
const TRENDING = { ...FIRST_PAGE, sort: ["TRENDING_DESC"] }
const BEST = { ...FIRST_PAGE, sort: ["SCORE_DESC"] }

/**
 * Lets the discover header and the trending carousel share one response, even if the carousel mounts a few seconds
 * later.
 */
const SHARED_RESPONSE = { staleTime: 5000 }

type Section = RefObject<Element | null>

export function useDiscoverTrendingAnime() {
    return useAnilistListAnime({ ...TRENDING, genres: useChosenGenres(discoverTrendingGenresAtom) }, SHARED_RESPONSE)
}

export function useDiscoverTrendingManga(countryOfOrigin: string | undefined) {
    const genres = useChosenGenres(discoverMangaGenresAtom)
    return useAnilistListManga({ ...TRENDING, countryOfOrigin, genres }, SHARED_RESPONSE)
}

// The hooks below send their requests only after the section has come into view.

export function useDiscoverTopSeasonAnime(section: Section) {
    const [season] = useState(() => getSeason(new Date()))
    const genres = useChosenGenres(discoverTopSeasonGenresAtom)
    return useAnilistListAnime({ ...BEST, ...season, genres }, { enabled: useHasBeenInView(section) })
}

export function useDiscoverPastSeasonAnime(section: Section) {
    const [season] = useState(() => getPreviousSeason(new Date()))
    const genres = useChosenGenres(discoverPastSeasonGenresAtom)
    return useAnilistListAnime({ ...BEST, ...season, genres }, { enabled: useHasBeenInView(section) })
}

export function useDiscoverUpcomingAnime(section: Section) {
    return useAnilistListAnime({ ...TRENDING, status: ["NOT_YET_RELEASED"] }, { enabled: useHasBeenInView(section) })
}

export function useDiscoverTrendingMovies(section: Section) {
    return useAnilistListAnime(
        { ...TRENDING, format: "MOVIE", status: ["RELEASING", "FINISHED"] },
        { enabled: useHasBeenInView(section) },
    )
}

function useChosenGenres(genresAtom: GenresAtom): string[] | undefined {
    const genres = useAtomValue(genresAtom)
    return genres.length ? genres : undefined
}
