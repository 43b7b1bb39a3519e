import { expect, test } from "vitest"
import { findAutoplayInfo } from "./autoplay-info"
import { chooseStreamStart } from "./stream-start"

const torrent = { infoHash: "a", isBatch: true }
/**
 * The season's third episode is the fifteenth of the series. The first file has no index because the server omits
 * zeros.
 */
const batchEpisodeFiles = {
    files: [{ episodeNumber: 15 }, { index: 1, episodeNumber: 16 }, { index: 2, episodeNumber: 17 }],
    currentEpisodeNumber: 3,
    currentAniDBEpisode: "3",
}
const previous = { torrent, batchEpisodeFiles }
const episode = (episodeNumber: number, aniDBEpisode = String(episodeNumber)) => ({ episodeNumber, aniDBEpisode })
const situation = { kind: "torrent", isServerChoosing: false, previous, file: "best" } as const

test.each([
    ["the current episode", episode(3), 0],
    ["the current episode, by its AniDB number", episode(9, "3"), 0],
    ["a later episode, by its absolute number", episode(5), 2],
    ["an episode that the batch lacks", episode(8), undefined],
])("selects the batch file for an episode: %s", (_, wanted, fileIndex) => {
    const start = chooseStreamStart({ ...situation, episode: wanted })
    expect(start).toMatchObject({ from: "torrent", torrent })
    expect("fileIndex" in start ? start.fileIndex : undefined).toBe(fileIndex)
    const strict = chooseStreamStart({ ...situation, episode: wanted, file: "known" })
    expect(strict.from).toBe(fileIndex === undefined ? "search" : "torrent")
})

test("returns the batch files with the requested episode as the current one", () => {
    expect(chooseStreamStart({ ...situation, episode: episode(4) })).toMatchObject({
        batchEpisodeFiles: { current: 1, currentEpisodeNumber: 4, currentAniDBEpisode: "4" },
    })
})

test("finds a debrid service's file by the episode's distance from the current one", () => {
    const files = [4, 5, 6].map((index) => ({ index }))
    const batch = { current: 4, currentEpisodeNumber: 5, currentAniDBEpisode: "5", files }
    const start = (number: number) =>
        chooseStreamStart({
            ...situation,
            kind: "debrid",
            episode: episode(number),
            previous: { torrent, batchEpisodeFiles: batch },
        })
    expect(start(7)).toMatchObject({ fileIndex: 6 })
    expect(start(4)).toEqual({ from: "torrent", torrent })
})

test.each([
    [{ isServerChoosing: true }, { from: "server" }],
    [{ previous: null }, { from: "search" }],
    [{ file: "server" as const }, { from: "torrent", torrent }],
])("with %j, returns %j", (change, start) => {
    expect(chooseStreamStart({ ...situation, episode: episode(3), ...change })).toEqual(start)
})

test("returns the next episode with only the needed fields of all episodes, and null after the last one", () => {
    const allEpisodes = [1, 2, 3].map((number) => ({ ...episode(number), displayTitle: `Episode ${number}` }))
    const entry = { mediaId: 7, media: {} }
    expect(findAutoplayInfo("torrentstream", entry, allEpisodes, 2)).toEqual({
        allEpisodes: [episode(1), episode(2), episode(3)],
        entry: { mediaId: 7 },
        ...episode(3),
        type: "torrentstream",
    })
    expect(findAutoplayInfo("torrentstream", entry, allEpisodes, 3)).toBeNull()
})
