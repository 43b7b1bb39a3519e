import { useMemo } from "react"
import { pagedSearch } from "@/core/api/paged-search"
import type { AnilistListAnimeVariables, AnilistListMangaVariables, AnilistPage } from "@/core/records/anilist-page"
import type { AnimeMedia } from "@/core/records/anime-media"
import type { MangaMedia } from "@/core/records/manga"
import type { AdvancedSearchFilters } from "./advanced-search-filters"
import { getAnimeVariables, getMangaVariables } from "./advanced-search-variables"

const useAnimeSearch = pagedSearch("ANILIST", "AnilistListAnime", "advanced-search-anime")
    .sends<AnilistListAnimeVariables>()
    .returns<AnimeMedia>()

const useMangaSearch = pagedSearch("MANGA", "AnilistListManga", "advanced-search-manga")
    .sends<AnilistListMangaVariables>()
    .returns<MangaMedia>()

/** Returns the media found so far, and functions to load more. */
export function useAdvancedSearchList(filters: AdvancedSearchFilters) {
    const { type } = filters
    const anime = useAnimeSearch(getAnimeVariables(filters), { enabled: type === "anime" })
    const manga = useMangaSearch(getMangaVariables(filters), { enabled: type === "manga" })
    const { data, isLoading, isFetchingNextPage, hasNextPage, fetchNextPage, refetch } =
        type === "anime" ? anime : manga

    const pages: (AnilistPage<MangaMedia> | null)[] | undefined = data?.pages
    return {
        media: useMemo(() => collectMedia(pages), [pages]),
        isLoading,
        hasFailed: !isLoading && !pages?.some((page) => page),
        hasNextPage,
        loadNextPage: () => {
            if (!isFetchingNextPage) void fetchNextPage()
        },
        retry: () => void refetch(),
    }
}

/**
 * Removes duplicates: if the server's order changes between two requests, a page may repeat media from the previous
 * one.
 */
function collectMedia(pages: (AnilistPage<MangaMedia> | null)[] = []): MangaMedia[] {
    const media = pages.flatMap((page) => page?.Page?.media ?? []).filter((found) => found !== null)
    return [...new Map(media.map((found) => [found.id, found])).values()]
}
