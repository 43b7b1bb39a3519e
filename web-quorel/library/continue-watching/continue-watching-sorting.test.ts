import { expect, test } from "vitest"
import { sortContinueWatchingEpisodes } from "./continue-watching-sorting"

const episodes = [
    { displayTitle: "c", baseAnime: { id: 3, episodes: 3 }, episodeNumber: 3 },
    { displayTitle: "b", baseAnime: { id: 2 }, episodeNumber: 12, episodeMetadata: { airDate: "2024-03-01" } },
    { displayTitle: "a", baseAnime: { id: 1 }, episodeNumber: 7, episodeMetadata: { airDate: "2024-11-01" } },
]

const entries = [
    {
        media: { id: 1 },
        listData: { score: 80, startedAt: "2024-01-01T00:00:00Z", createdAt: 5 },
        libraryData: { unwatchedCount: 0 },
    },
    { media: { id: 2 }, listData: { score: 0, updatedAt: 5 }, libraryData: { unwatchedCount: 9 } },
    { media: { id: 3 }, listData: { score: 90, progress: 3, startedAt: "2023-01-01T00:00:00Z" } },
    { media: { id: 1 }, listData: { score: 99 } },
]

test.each([
    ["TITLE", "abc"],
    ["AIRDATE", "bac"],
    ["AIRDATE_DESC", "cab"],
    ["EPISODE_NUMBER", "cab"],
    ["EPISODE_NUMBER_DESC", "bac"],
    ["UNWATCHED_EPISODES", "abc"],
    ["UNWATCHED_EPISODES_DESC", "bca"],
    ["SCORE", "acb"],
    ["SCORE_DESC", "cab"],
    ["START_DATE", "cab"],
    ["START_DATE_DESC", "acb"],
    ["LAST_WATCHED", "bac"],
    ["LAST_WATCHED_DESC", "bca"],
    ["CREATED_AT_DESC", "acb"],
    ["UPDATED_AT_DESC", "bca"],
])("the sorting %s returns %s", (sorting, expected) => {
    const history = { 2: { timeUpdated: "2024-05-01T10:00:00Z" } }
    const sorted = sortContinueWatchingEpisodes(episodes, sorting, entries, history)
    expect(sorted.map(({ displayTitle }) => displayTitle).join("")).toBe(expected)
})
