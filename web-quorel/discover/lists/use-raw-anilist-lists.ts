/*
 * Selects the anime or manga queries by media type. Hooks must run in the same order on each
 * render, so all four are called each time, and those of the other type are disabled through their
 * options.
 */
import { useGetRawAnimeCollection, useGetRawAnimeCollectionTags } from "@/core/api/anilist"
import { useGetRawAnilistMangaCollection, useGetRawAnilistMangaCollectionTags } from "@/core/api/manga"
import type { AnilistAnimeCollection, AnilistCollectionTags } from "@/core/records/anilist-collection"
import type { EntryType } from "@/core/records/list-entry"
import type { ShownRequest } from "@/ui/feedback/request-content"

export interface RawAnilistLists {
    /**
     * Typed as the anime collection for both media types, so the manga request must be assignable
     * to it.
     */
    request: ShownRequest<AnilistAnimeCollection | null>
    tags: AnilistCollectionTags | null | undefined
}

/** Provides the user's unfiltered AniList lists of one media type, including media without files in the library. */
export function useRawAnilistLists(type: EntryType, enabled = true): RawAnilistLists {
    // If `enabled` is false, all four queries are disabled, whatever the type.
    const animeOptions = { enabled: enabled && type === "anime" }
    const mangaOptions = { enabled: enabled && type === "manga" }
    const animeLists = useGetRawAnimeCollection(animeOptions)
    const mangaLists = useGetRawAnilistMangaCollection(mangaOptions)
    const animeTags = useGetRawAnimeCollectionTags(animeOptions)
    const mangaTags = useGetRawAnilistMangaCollectionTags(mangaOptions)

    return type === "anime"
        ? { request: animeLists, tags: animeTags.data }
        : { request: mangaLists, tags: mangaTags.data }
}
