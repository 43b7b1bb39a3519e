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
    ["a file of the library", { playbackType: "localfile" }, 2, 1, 3],
    ["the last file", { playbackType: "localfile" }, 3, 2, undefined],
    ["a stream", { playbackType: "onlinestream" }, 3, 2, 4],
    [
        "a stream whose source has gaps",
        { playbackType: "onlinestream", playlistExternalEpisodeNumbers: [1, 3, 5] },
        3,
        undefined,
        undefined,
    ],
])("the episodes around %s", (_, stream, playing, previous, next) => {
    const found = findEpisodesAround({ ...stream, streamUrl: "/", episode: episode(playing) }, entry, collection)
    expect(found?.currentEpisode.progressNumber).toBe(playing)
    expect(found?.previousEpisode?.progressNumber).toBe(previous)
    expect(found?.nextEpisode?.progressNumber).toBe(next)
})

test("nothing is offered before the episodes are known", () => {
    const stream = { playbackType: "localfile", streamUrl: "/", episode: episode(1) }
    expect(findEpisodesAround(stream, entry, undefined)).toBeNull()
    expect(findEpisodesAround({ ...stream, streamUrl: null }, entry, collection)).toBeNull()
    expect(findEpisodesAround({ ...stream, episode: episode(9) }, entry, collection)).toBeNull()
})

test("an episode is asked for by its place or by its AniDB number", () => {
    const state = findEpisodesAround(
        { playbackType: "localfile", streamUrl: "/", episode: episode(2) },
        entry,
        collection,
    )
    if (!state) throw new Error("There are no episodes")
    const requests = ["previous", "next", "3", "S2"].map((request) => findRequestedEpisode(state, request))
    expect(requests.map((found) => found?.progressNumber)).toEqual([1, 3, 3, undefined])
})
