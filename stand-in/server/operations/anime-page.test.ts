/*
 * Checks anime entries from the outside, by sending requests and reading the entries again. Each
 * test opens its own connection and then works through a sequence in which later expectations
 * depend on the changes made before, so the order of the steps matters. The tests cover edits to
 * files, filler marks and linked specials, files shared by a Covena host, access to files by path,
 * and anime from a custom source.
 */
import { expect, it } from "vitest"
import type { AnilistAnimeDetails, AnilistStudioDetails } from "@/core/records/anilist-details"
import type { AnilistPage } from "@/core/records/anilist-page"
import type { AnimeEntry } from "@/core/records/anime-entry"
import type { LibraryCollection } from "@/core/records/library-collection"
import { StreamReply } from "../byte-ranges"
import { connectDirectly } from "./direct-connection"

/** An anime with 26 episodes, a special, an opening and an ending, all with files. */
const CINDER = 1013
/** An anime with two specials. In AniDB, these are episodes of `SERIES`. */
const SUMMER_HOLIDAYS = 1445
/**
 * The series that the specials of `SUMMER_HOLIDAYS` are linked to.
 */
const SERIES = 1362
/**
 * An anime whose files come from the Covena host. The user has none of their own.
 */
const SHARED = 1033
/**
 * An anime with a file whose episode number, 14, is missing from the metadata.
 */
const MISNUMBERED = 1034
/**
 * An anime from a custom source, which AniList searches must not return.
 */
const FROM_EXTENSION = 2 ** 31 + 1026

const connect = () => {
    const { ask, read } = connectDirectly()
    return { ask, read, readEntry: (id: number) => read<AnimeEntry>(`library/anime-entry/${id}`) }
}

/**
 * Keeps the order of the files, which lets the tests compare whole lists.
 */
const pathsOf = ({ localFiles }: AnimeEntry) => localFiles?.map(({ path }) => path ?? "") ?? []

/**
 * Returns the numbers of episodes, of files and of main files, in this order.
 */
const countFiles = ({ episodes, localFiles, libraryData }: AnimeEntry) =>
    [episodes, localFiles].map((each) => each?.length).concat(libraryData?.mainFileCount ?? 0)

it("shows changes to an anime's files in its entry", async () => {
    const { ask, readEntry } = connect()
    const entry = await readEntry(CINDER)
    const isLocked = entry.libraryData?.allFilesLocked
    // 26 main episodes plus a special, an opening and an ending make 29. The last number covers
    // main episodes only.
    expect(countFiles(entry)).toEqual([29, 29, 26])
    // The first two files are changed one by one below. The others must remain untouched until the
    // whole anime is unmatched.
    const [first = "", second = "", third = "", ...rest] = pathsOf(entry)

    await ask("PATCH", "library/anime-entry/bulk-action", { mediaId: CINDER, action: "toggle-lock" })
    // Holds for any initial state: if all files were locked, they are unlocked, and otherwise all
    // become locked.
    expect((await readEntry(CINDER)).libraryData?.allFilesLocked).toBe(!isLocked)
    // Turns the first file, whatever it was, into the second special.
    await ask("PATCH", "library/local-file", {
        ...entry.localFiles?.[0],
        metadata: { episode: 2, aniDBEpisode: "S2", type: "special" },
    })
    // Looked up by path, because its number has changed and episodes are sorted by number.
    const corrected = (await readEntry(CINDER)).episodes?.find(({ localFile }) => localFile?.path === first)
    // The title follows from the new type and number. Only main episodes can be invalid.
    expect(corrected).toMatchObject({ type: "special", displayTitle: "Special 2", isInvalid: false })

    await ask("PATCH", "library/local-files", { paths: [first], action: "unmatch" })
    await ask("DELETE", "library/local-files", { paths: [second] })
    // Unmatching and deleting both remove a file from the entry, and the remaining files keep
    // their order.
    expect(pathsOf(await readEntry(CINDER))).toEqual([third, ...rest])
    await ask("PATCH", "library/anime-entry/bulk-action", { mediaId: CINDER, action: "unmatch" })
    // Without any files there is no summary, rather than one with zeros.
    expect((await readEntry(CINDER)).libraryData).toBeUndefined()
})

it("marks filler episodes on request, and describes specials after they have been linked to their series", async () => {
    const { ask, read, readEntry } = connect()
    const fillers = async () =>
        (await readEntry(CINDER)).episodes?.filter(({ episodeMetadata }) => episodeMetadata?.isFiller).length
    // Fillers are marked from the start, so the test first removes the marks and then restores
    // them.
    expect(await fillers()).toBeGreaterThan(0)
    await ask("DELETE", "metadata-provider/filler", { mediaId: CINDER })
    expect(await fillers()).toBe(0)
    await ask("POST", "metadata-provider/filler", { mediaId: CINDER })
    expect(await fillers()).toBeGreaterThan(0)

    const titles = async () => (await readEntry(SUMMER_HOLIDAYS)).episodes?.map(({ episodeTitle }) => episodeTitle)
    const details = await read<AnilistAnimeDetails>(`anilist/media-details/${SUMMER_HOLIDAYS}`)
    expect(details.relations?.edges).toContainEqual(expect.objectContaining({ relationType: "PARENT" }))
    // Before the link, the specials have no metadata of their own and thus no titles.
    expect(await titles()).toEqual([undefined, undefined])
    const link = { mediaId: SUMMER_HOLIDAYS, parentId: SERIES, specialOffset: 0 }
    await ask("POST", "metadata/parent", link)
    const [, secondTitle] = (await titles()) ?? []
    expect(secondTitle).toEqual(expect.any(String))
    // An offset of 1 shifts the specials by one, so the first now gets the title that the second
    // had with an offset of 0.
    await ask("POST", "metadata/parent", { ...link, specialOffset: 1 })
    expect((await titles())?.[0]).toBe(secondTitle)
    await ask("DELETE", "metadata/parent", { mediaId: SUMMER_HOLIDAYS })
    // Removing the link takes the titles away again.
    expect(await titles()).toEqual([undefined, undefined])
})

it("plays files that a Covena host shares, but doesn't list them in the user's library", async () => {
    const { ask, read, readEntry } = connect()
    const entry = await readEntry(SHARED)
    expect(entry).toMatchObject({ _isCovenaEntry: true, libraryData: { mainFileCount: 13 } })
    expect(entry.episodes?.every(({ _isCovenaEpisode }) => _isCovenaEpisode)).toBe(true)
    const { lists } = await read<LibraryCollection>("library/collection")
    // Collects the media IDs of all lists, since the status of the anime doesn't matter here.
    const home = lists?.flatMap(({ entries }) => entries?.map((each) => each?.mediaId))
    expect(home).toContain(CINDER)
    expect(home).not.toContain(SHARED)

    const [path = ""] = pathsOf(entry)
    // The ordinary player knows only the user's own files. Its message must contain the path.
    await expect(ask("POST", "playback-manager/play", { path })).rejects.toThrow(path)
    await ask("POST", "covena/play", {
        path,
        mediaId: SHARED,
        anidbEpisode: "1",
        clientId: "",
        forcePlaybackMethod: "playbackmanager",
    })
    await ask("POST", "playback-manager/sync-current-progress")
    // The next episode is the one after the progress, so 2 shows that playing episode 1 has been
    // recorded. It must still come from the host.
    expect((await readEntry(SHARED)).nextEpisode).toMatchObject({ episodeNumber: 2, _isCovenaEpisode: true })
})

it("serves the files of the library and of a Covena host by path, but no other files", async () => {
    const { ask, readEntry } = connect()
    const [path = ""] = pathsOf(await readEntry(CINDER))
    // The base64 form of this name contains "+", which must be escaped in URLs.
    await ask("PATCH", "library/local-files/super-update", { files: [{ path, newName: "~~~.mkv" }] })
    // The entries are read again because renaming has changed the path of the first file.
    const [own = "", shared = ""] = [await readEntry(CINDER), await readEntry(SHARED)].map((each) => pathsOf(each)[0])
    // An unescaped "+" in a query string would be read as a space and corrupt the path.
    const toBase64 = (text: string) => Buffer.from(text).toString("base64").replaceAll("+", "%2B")
    // The user's own file is requested with a plain and with an encoded path, the shared one
    // through the host's address.
    for (const address of [
        `mediastream/file?path=${encodeURIComponent(own)}`,
        `mediastream/file?path=${toBase64(own)}`,
        `covena/stream?type=file&path=${toBase64(shared)}`,
    ]) {
        // The second argument makes a failure name the address concerned.
        expect(await ask("GET", address), address).toBeInstanceOf(StreamReply)
    }
    // The shared file exists, but this address must refuse it just like a path outside the
    // library.
    for (const other of ["/etc/passwd", shared]) {
        await expect(ask("GET", `mediastream/file?path=${encodeURIComponent(other)}`)).rejects.toThrow(other)
    }
})

it("doesn't find a custom source's anime on AniList, and marks an episode with an unknown number as invalid", async () => {
    const { ask, read, readEntry } = connect()
    const { media, episodes, anidbId } = await readEntry(FROM_EXTENSION)
    expect(media?.siteUrl).toMatch(/^ext_custom_source_[\w-]+\|END\|https:/)
    // An AniDB ID of 0 stands for none. The episodes must be valid nevertheless.
    expect([anidbId, episodes?.some(({ isInvalid }) => isInvalid)]).toEqual([0, false])
    // Searches for the anime's own title, so an empty result can't be due to a wrong term.
    const found = (await ask("POST", "anilist/list-anime", { search: media?.title?.romaji })) as AnilistPage
    expect(found.Page?.media).toEqual([])
    const { studios } = await read<AnilistAnimeDetails>(`anilist/media-details/${FROM_EXTENSION}`)
    const studio = await read<AnilistStudioDetails>(`anilist/studio-details/${studios?.nodes?.[0]?.id}`)
    const works = studio.Studio?.media?.nodes?.map(({ id }) => id)
    // Ensures that the next check isn't passed merely because the list is empty.
    expect(works?.length).toBeGreaterThan(0)
    expect(works).not.toContain(FROM_EXTENSION)

    const invalid = (await readEntry(MISNUMBERED)).episodes?.filter(({ isInvalid }) => isInvalid)
    // Comparing with an array also checks its length, so exactly one episode may be invalid.
    expect(invalid).toMatchObject([{ episodeNumber: 14 }])
})
