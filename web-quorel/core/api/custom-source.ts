/*
 * Lists anime and manga from custom sources through two queries that take the same request type
 * and differ only in the media type that their results contain.
 */
import type { AnimeMedia } from "../records/anime-media"
import type { CustomSourceListRequest, CustomSourceListResult } from "../records/custom-source"
import type { MangaMedia } from "../records/manga"
import { query } from "./hook-factories"

export const useCustomSourceListAnime = query("CUSTOM_SOURCE", "CustomSourceListAnime")
    .sends<CustomSourceListRequest>()
    .returns<CustomSourceListResult<AnimeMedia>>()

export const useCustomSourceListManga = query("CUSTOM_SOURCE", "CustomSourceListManga")
    .sends<CustomSourceListRequest>()
    .returns<CustomSourceListResult<MangaMedia>>()
