import { useGetRawAnimeCollection, useGetRawAnimeCollectionTags } from "@/core/api/anilist"
import { useGetRawAnilistMangaCollection, useGetRawAnilistMangaCollectionTags } from "@/core/api/manga"
import type { AnilistAnimeCollection, AnilistCollectionTags } from "@/core/records/anilist-collection"
import type { EntryType } from "@/core/records/list-entry"

interface RawAnilistLists {
    collection: AnilistAnimeCollection | null | undefined
    tags: AnilistCollectionTags | null | undefined
    hasFailed: boolean
    retry: () => void
}

/** The user's lists of one type as AniList has them, whether or not there are files. */
export function useRawAnilistLists(type: EntryType, enabled = true): RawAnilistLists {
    const animeOptions = { enabled: enabled && type === "anime" }
    const mangaOptions = { enabled: enabled && type === "manga" }
    const animeLists = useGetRawAnimeCollection(animeOptions)
    const mangaLists = useGetRawAnilistMangaCollection(mangaOptions)
    const animeTags = useGetRawAnimeCollectionTags(animeOptions)
    const mangaTags = useGetRawAnilistMangaCollectionTags(mangaOptions)

    const lists = type === "anime" ? animeLists : mangaLists
    const tags = type === "anime" ? animeTags : mangaTags
    return { collection: lists.data, tags: tags.data, hasFailed: lists.isError, retry: lists.refetch }
}
