import { expect, test } from "vitest"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import { getLibraryEpisodeLists } from "./library-episode-lists"

const main = (progressNumber: number): AnimeEntryEpisode => ({ type: "main", progressNumber })
const episodes = [1, 2, 3, 4, 5].map(main)

test.each([
    ["the unwatched episodes if there is a next episode", 3, true, [4, 5]],
    ["all episodes in reverse order if the user has watched them", 5, false, [5, 4, 3, 2, 1]],
    ["all episodes in order if the user has watched none and there is no next episode", 0, false, [1, 2, 3, 4, 5]],
])("the episodes to watch are %s", (_case, progress, hasNext, expected) => {
    const entry = { episodes, listData: { progress }, nextEpisode: hasNext ? main(progress + 1) : undefined }
    expect(getLibraryEpisodeLists(entry).episodesToWatch.map(({ progressNumber }) => progressNumber)).toEqual(expected)
})

test('sorts specials and "nc" videos, such as openings, by the numbers in their names, and leaves out "nc" videos without a file', () => {
    const special = (displayTitle: string): AnimeEntryEpisode => ({ type: "special", displayTitle })
    const other = (path?: string): AnimeEntryEpisode => ({ type: "nc", localFile: { path } })
    const { specialEpisodes, ncEpisodes, hasInvalidEpisodes } = getLibraryEpisodeLists({
        episodes: [
            special("Special 10"),
            special("Special 2"),
            other("/ED 10"),
            other(),
            other("/ED 9"),
            { isInvalid: true },
        ],
    })
    expect(specialEpisodes.map(({ displayTitle }) => displayTitle)).toEqual(["Special 2", "Special 10"])
    expect(ncEpisodes.map(({ localFile }) => localFile?.path)).toEqual(["/ED 9", "/ED 10"])
    expect(hasInvalidEpisodes).toBe(true)
})
