/*
 * Declares the query hook that loads an anime's episode collection.
 */
import type { AnimeEpisodeCollection } from "../records/anime-entry"
import { query } from "./hook-factories"

export const useGetAnimeEpisodeCollection = query(
    "ANIME",
    "GetAnimeEpisodeCollection",
).returns<AnimeEpisodeCollection>()
