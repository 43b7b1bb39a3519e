import { expect, test } from "vitest"
import { findEpisodesAround, findRequestedEpisode } from "./episode-navigation"

const episode = (progressNumber: number, type: "main" | "special" = "main") => ({
    type,
    progressNumber,
    episodeNumber: progressNumber,
    aniDBEpisode: type === "main" ? String(progressNumber) : `S${progressNumber}`,
})
const entry = { episodes: [episode(1), episode(2), episode(2, "special"), episode(3)] }
const collection = { episodes: [1, 2, 3, 4, 5].map((number) => episode(number)) }

test.each([
    ["a library file", { playbackType: "localfile" }, 2, 1, 3],
    ["the last library file", { playbackType: "localfile" }, 3, 2, undefined],
    ["a Covena host's file", { playbackType: "covena" }, 3, 2, undefined],
    ["an online stream", { playbackType: "onlinestream" }, 3, 2, 4],
    [
        "an online stream whose provider lacks some episodes",
        { playbackType: "onlinestream", playlistExternalEpisodeNumbers: [1, 3, 5] },
        3,
        undefined,
        undefined,
    ],
])("finds the episodes before and after %s", (_, stream, playing, previous, next) => {
    const found = findEpisodesAround({ ...stream, streamUrl: "/", episode: episode(playing) }, entry, collection)
    expect(found?.currentEpisode.progressNumber).toBe(playing)
    expect(found?.previousEpisode?.progressNumber).toBe(previous)
    expect(found?.nextEpisode?.progressNumber).toBe(next)
})

test("returns null until all data has loaded, and for an unknown episode", () => {
    const stream = { playbackType: "localfile", streamUrl: "/", episode: episode(1) }
    expect(findEpisodesAround(stream, entry, undefined)).toBeNull()
    expect(findEpisodesAround({ ...stream, streamUrl: null }, entry, collection)).toBeNull()
    expect(findEpisodesAround({ ...stream, episode: episode(9) }, entry, collection)).toBeNull()
})

test("finds an episode by direction or by its AniDB number", () => {
    const state = findEpisodesAround(
        { playbackType: "localfile", streamUrl: "/", episode: episode(2) },
        entry,
        collection,
    )
    if (!state) throw new Error("There are no episodes")
    const requests = ["previous", "next", "3", "S2"].map((request) => findRequestedEpisode(state, request))
    expect(requests.map((found) => found?.progressNumber)).toEqual([1, 3, 3, undefined])
})
