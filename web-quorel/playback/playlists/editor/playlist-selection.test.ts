/*
 * Checks the list functions behind the playlist editor: the size limit, the handling of
 * duplicates, the stored Covena flag and the default watch type. The builders make minimal
 * episodes that differ by number and anime ID.
 */
import { expect, test } from "vitest"
import type { PlaylistEpisode } from "@/core/records/playlist"
import { addEpisodes, MAX_EPISODES, toStoredEpisodes, withoutAnime, withWatchTypes } from "./playlist-selection"

/**
 * `more` is spread twice: the outer spread sets fields such as `watchType`, and the inner one
 * merges its `episode` fields into the defaults instead of replacing them.
 */
const episode = (number: number, more: PlaylistEpisode = {}, mediaId = 1): PlaylistEpisode => ({
    ...more,
    episode: { aniDBEpisode: String(number), episodeNumber: number, baseAnime: { id: mediaId }, ...more.episode },
})
const episodes = (count: number, mediaId = 1) => Array.from({ length: count }, (_, i) => episode(i + 1, {}, mediaId))

test("adds missing episodes until the playlist is full", () => {
    // With 199 of 200 places taken, only the first of five candidates fits, and `isFull` reports
    // that others were left out.
    const full = addEpisodes(episodes(MAX_EPISODES - 1, 2), episodes(5))
    expect(full.isFull).toBe(true)
    expect(full.episodes).toHaveLength(MAX_EPISODES)
    expect(full.episodes.at(-1)).toEqual(episode(1))

    const chosen = [episode(2)]
    expect(addEpisodes(chosen, episodes(3))).toEqual({
        episodes: [episode(2), episode(1), episode(3)],
        isFull: false,
    })
    expect(withoutAnime([...chosen, episode(9), ...episodes(1, 2)], 1)).toEqual(episodes(1, 2))
})

test("stores which episodes come from a Covena host", () => {
    const stored = toStoredEpisodes([episode(1, { episode: { _isCovenaEpisode: true } }), episode(2)])
    expect(stored.map(({ isCovena }) => isCovena)).toEqual([true, false])
})

test.each<[string, PlaylistEpisode, string | undefined]>([
    ["a library file", { episode: { localFile: { path: "/1.mkv" } } }, "localfile"],
    ["a Covena host's file", { isCovena: true, episode: { localFile: { path: "/1.mkv" } } }, "covena"],
    ["an episode without a file", {}, "debrid"],
    ["an episode with a selected watch type", { watchType: "online" }, "online"],
])("returns the right watch type for %s", (_, given, watchType) => {
    // `debrid` comes first in the list of streams, so it's the default for the episode without a
    // file.
    expect(withWatchTypes([episode(1, given)], ["debrid", "online"])[0]?.watchType).toBe(watchType)
})
