import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { ContinuityWatchHistory } from "@/core/records/continuity"
import type { LibraryCollectionEntry } from "@/core/records/library-collection"
import { readLastWatched, type Sorting } from "../collection/collection-sorting"
import { getRemainingEpisodeCount } from "../collection/media-counts"
import { sortByKey } from "../collection/sort-by-key"

/** Descending order that puts episodes without a value first. */
const UNKNOWN_FIRST = { descending: true, missing: "first" } as const

/** `entries` contain data that some sortings need, such as the user's score for each anime. */
export function sortContinueWatchingEpisodes(
    episodes: AnimeEntryEpisode[] | null | undefined,
    sorting: Sorting,
    entries: LibraryCollectionEntry[],
    watchHistory: ContinuityWatchHistory | null | undefined,
): AnimeEntryEpisode[] {
    const byTitle = sortByKey(episodes ?? [], ({ displayTitle }) => displayTitle)
    const findEntry = createEntryFinder(entries)
    const findListData = (episode: AnimeEntryEpisode) => findEntry(episode)?.listData
    const descending = sorting?.endsWith("_DESC")

    switch (sorting) {
        case "CREATED_AT_DESC":
            return sortByKey(byTitle, (episode) => findListData(episode)?.createdAt, { descending })
        case "UPDATED_AT_DESC":
            return sortByKey(byTitle, (episode) => findListData(episode)?.updatedAt, { descending })
        case "EPISODE_NUMBER":
            return sortByKey(byTitle, ({ episodeNumber }) => episodeNumber)
        case "EPISODE_NUMBER_DESC":
            return sortByKey(byTitle, ({ episodeNumber }) => episodeNumber, UNKNOWN_FIRST)
        case "AIRDATE":
            return sortByKey(byTitle, ({ episodeMetadata }) => episodeMetadata?.airDate)
        case "AIRDATE_DESC":
            return sortByKey(byTitle, ({ episodeMetadata }) => episodeMetadata?.airDate, UNKNOWN_FIRST)
        case "UNWATCHED_EPISODES":
            return sortByKey(byTitle, (episode) => countUnwatched(episode, findEntry(episode)))
        case "UNWATCHED_EPISODES_DESC":
            return sortByKey(byTitle, (episode) => countUnwatched(episode, findEntry(episode)) ?? 0, { descending })
        case "SCORE":
        case "SCORE_DESC":
            return sortByKey(byTitle, (episode) => findListData(episode)?.score || undefined, { descending })
        case "START_DATE":
        case "START_DATE_DESC":
            return sortByKey(byTitle, (episode) => findListData(episode)?.startedAt || undefined, { descending })
        case "LAST_WATCHED":
        case "LAST_WATCHED_DESC":
            return sortByKey(byTitle, ({ baseAnime }) => readLastWatched(watchHistory, baseAnime), { descending })
        default:
            return byTitle
    }
}

function createEntryFinder(entries: LibraryCollectionEntry[]) {
    const entriesByMedia = new Map<number, LibraryCollectionEntry>()
    for (const entry of entries) {
        const id = entry.media?.id
        if (id && !entriesByMedia.has(id)) entriesByMedia.set(id, entry)
    }
    return ({ baseAnime }: AnimeEntryEpisode) => entriesByMedia.get(baseAnime?.id ?? 0)
}

/** Returns undefined instead of 0 for anime without local files, so that ascending order puts their episodes last. */
function countUnwatched({ baseAnime }: AnimeEntryEpisode, entry: LibraryCollectionEntry | undefined) {
    return (
        entry?.libraryData?.unwatchedCount ??
        (getRemainingEpisodeCount(baseAnime, entry?.listData?.progress) || undefined)
    )
}
