/*
 * Tests the simulated server's operations by calling them without HTTP, under a fake clock. Each
 * test makes its own connection with `connectDirectly`, changes something through `ask`, then
 * reads it back through `read`, often from several endpoints that must agree. Slow work such as
 * scans, downloads and syncs moves on only when a test advances the clock, and `events` holds what
 * the server pushed in the meantime. The first test differs: it compares the client's hooks with
 * the implemented operations.
 */
import { readdirSync, readFileSync } from "node:fs"
import { join } from "node:path"
import { afterEach, beforeEach, describe, expect, it, vi } from "vitest"
import { API_ENDPOINTS, type HttpMethod } from "@/core/api/endpoints"
import type { AnilistAnimeCollection } from "@/core/records/anilist-collection"
import type { AnilistPage } from "@/core/records/anilist-page"
import type { AnimeEntry, MissingEpisodes } from "@/core/records/anime-entry"
import type { LibraryCollection } from "@/core/records/library-collection"
import type { MangaEntry } from "@/core/records/manga"
import type { TrackedMediaItem } from "@/core/records/offline-sync"
import type { ServerSettings } from "@/core/records/server-settings"
import type { ServerStatus } from "@/core/records/server-status"
import type { TorrentClientTorrent } from "@/core/records/torrent-client"
import { RequestFailure } from "../request-failure"
import { connectDirectly } from "./direct-connection"

const TODAY = new Date("2026-02-14T20:00:00Z")
/** An airing anime. The user has watched six episodes, and the library also contains later ones. */
const LIGHTHOUSE = 1001

// Every test starts at the same moment, and a simulated delay ends only when the test advances the
// clock. Awaiting a delayed operation without advancing would never finish.
beforeEach(() => void vi.useFakeTimers({ now: TODAY }))
afterEach(() => void vi.useRealTimers())

/**
 * The result is undefined if the library has no list with this status.
 */
const mediaOf = (library: LibraryCollection, status: string) =>
    library.lists?.find(({ type }) => type === status)?.entries?.map((entry) => entry?.mediaId)

/**
 * Joins the anime's ID and the episode into one string such as `1001 7`, so that a single
 * comparison checks both.
 */
const continued = ({ continueWatchingList }: LibraryCollection) =>
    continueWatchingList?.map(({ baseAnime, episodeNumber }) => `${baseAnime?.id} ${episodeNumber}`)

it("implements, in each endpoint group, either all operations that the hooks in core/api use or none of them", async () => {
    const folder = join(process.cwd(), "web-quorel/core/api")
    const sources = readdirSync(folder).filter((name) => !name.includes(".test."))
    const code = sources.map((name) => readFileSync(join(folder, name), "utf8")).join("\n")
    // Matches both ways in which a hook names an operation, such as `query("ONLINESTREAM",
    // "GetOnlineStreamEpisodeList"` and `API_ENDPOINTS.ONLINESTREAM.GetOnlineStreamEpisodeList`.
    // The first capture is the group, the second the operation.
    const hooks = code.matchAll(/(?:(?:query|mutation)\(\s*"|API_ENDPOINTS\.)([A-Z_]+)(?:",\s*"|\.)(\w+)/g)
    const { ask } = connectDirectly()
    const groups = new Map<string, { asked: number; unanswered: string[] }>()
    for (const [, name = "", operation = ""] of hooks) {
        const endpoints: Record<
            string,
            Record<string, { methods: readonly HttpMethod[]; endpoint: string }>
        > = API_ENDPOINTS
        // Only the first method of an endpoint is tried. The defaults keep the loop running if the
        // matched text names no known endpoint.
        const { methods: [method = "GET"] = [], endpoint = "" } = endpoints[name]?.[operation] ?? {}
        const group = groups.get(name) ?? { asked: 0, unanswered: [] }
        groups.set(name, group)
        // An operation that several hooks use counts once per use, here and in `unanswered`, so
        // the comparison of both below still holds.
        group.asked++
        // Placeholders in the path become 1001 and the body is empty, so many operations may fail
        // for lack of proper input. Those failures are ignored, because only status 501 means that
        // the operation isn't implemented.
        ask(method, endpoint.replace("/api/v1/", "").replace(/\{\w+\}/g, String(LIGHTHOUSE)), {}).catch((error) => {
            if (error instanceof RequestFailure && error.status === 501) group.unanswered.push(operation)
        })
    }
    // The requests above aren't awaited, since some may wait for a timer. Advancing by 0 ms lets
    // the rejections reach their handlers before the groups are counted, without running longer
    // delays.
    await vi.advanceTimersByTimeAsync(0)
    // A group with 3 uses and 3 unanswered ones is left out as not implemented. With 1 unanswered
    // of 3 it stays, and the last expectation then names the missing operation.
    const present = [...groups.values()].filter(({ asked, unanswered }) => unanswered.length < asked)
    // Keeps the test from passing on an empty list, for example if the expression above no longer
    // matched the hooks.
    expect(present.length).toBeGreaterThan(15)
    expect(present.flatMap(({ unanswered }) => unanswered)).toEqual([])
})

describe("the user's list", () => {
    it("is the same in the library, the AniList lists and the anime's entry after an edit", async () => {
        const { ask, read } = connectDirectly()
        await ask("POST", "anilist/list-entry", {
            mediaId: LIGHTHOUSE,
            type: "anime",
            status: "COMPLETED",
            score: 100,
            progress: 13,
            completedAt: { year: 2026, month: 2, day: 14 },
        })
        const library = await read<LibraryCollection>("library/collection")
        expect(mediaOf(library, "CURRENT")).not.toContain(LIGHTHOUSE)
        expect(mediaOf(library, "COMPLETED")).toContain(LIGHTHOUSE)
        expect(continued(library)).not.toContain(expect.stringContaining(String(LIGHTHOUSE)))
        const lists = (await read<AnilistAnimeCollection>("anilist/collection")).MediaListCollection?.lists
        const completed = lists?.find((list) => list?.status === "COMPLETED")?.entries
        expect(completed?.find((entry) => entry?.media?.id === LIGHTHOUSE)).toMatchObject({ score: 100 })
        const entry = await read<AnimeEntry>(`library/anime-entry/${LIGHTHOUSE}`)
        // The date was sent as year, month and day, with months counted from 1, and comes back as
        // midnight UTC in ISO form.
        expect(entry.listData).toMatchObject({ progress: 13, completedAt: "2026-02-14T00:00:00.000Z" })

        await ask("DELETE", "anilist/list-entry", { mediaId: LIGHTHOUSE, type: "anime" })
        const { lists: rest, unknownGroups } = await read<LibraryCollection>("library/collection")
        expect(mediaOf({ lists: rest }, "COMPLETED")).not.toContain(LIGHTHOUSE)
        // Deleting the list entry doesn't remove the anime from the library: it must turn up among
        // the groups without an entry.
        expect(unknownGroups?.map(({ mediaId }) => mediaId)).toContain(LIGHTHOUSE)
    })

    it("offers the next episode after one was watched", async () => {
        const { ask, read } = connectDirectly()
        // Six episodes are watched at the start, so the seventh is on offer.
        expect(continued(await read("library/collection"))).toContain(`${LIGHTHOUSE} 7`)
        await ask("POST", "library/anime-entry/update-progress", { mediaId: LIGHTHOUSE, episodeNumber: 7 })
        // Index 0 also checks the order: the anime that was just watched must come first.
        expect(continued(await read("library/collection"))?.[0]).toBe(`${LIGHTHOUSE} 8`)
        const { nextEpisode } = await read<AnimeEntry>(`library/anime-entry/${LIGHTHOUSE}`)
        expect(nextEpisode?.episodeNumber).toBe(8)
    })

    it("contains only saved media in offline mode, and stores changes in the saved copies", async () => {
        const { ask, read, events } = connectDirectly()
        const watched = mediaOf(await read("library/collection"), "CURRENT")
        await ask("POST", "local/track", { media: [{ mediaId: LIGHTHOUSE, type: "anime" }] })
        // Tracking only starts the sync. Five simulated seconds are enough for it to finish and
        // push its last event.
        await vi.advanceTimersByTimeAsync(5000)
        expect(events.at(0)).toEqual(["sync-local-queue-state", { animeTasks: { [LIGHTHOUSE]: {} }, mangaTasks: {} }])
        expect(events.at(-1)).toEqual(["sync-local-finished", null])

        expect(await ask("POST", "local/offline", { enabled: true })).toBe(true)
        expect(await read<ServerStatus>("status")).toMatchObject({ isOffline: true })
        const saved = (await read<TrackedMediaItem[]>("local/track")).map(({ mediaId }) => mediaId)
        const left = mediaOf(await read("library/collection"), "CURRENT")
        expect(left).toContain(LIGHTHOUSE)
        // `toEqual` also compares the order, so going offline must filter the list without
        // rearranging it.
        expect(left).toEqual(watched?.filter((mediaId) => saved.includes(mediaId)))
        // Without this check the test would also pass if every watched anime had been saved and
        // nothing was filtered out.
        expect(left?.length).toBeLessThan(Number(watched?.length))
        // Must be false before the edit, otherwise the later `true` wouldn't show that the edit
        // caused it.
        expect(await read("local/updated")).toBe(false)
        await ask("POST", "library/anime-entry/update-progress", { mediaId: LIGHTHOUSE, episodeNumber: 7 })
        await ask("POST", "local/anilist")
        expect(await read("local/updated")).toBe(true)
        await ask("POST", "local/offline", { enabled: false })
        // Read after offline mode has ended, to show that the saved copy keeps the progress made
        // while offline.
        const copies = await read<TrackedMediaItem[]>("local/track")
        expect(copies.find(({ mediaId }) => mediaId === LIGHTHOUSE)?.animeEntry?.progress).toBe(7)
    })

    it("stores how often a manga was reread", async () => {
        const { ask, read } = connectDirectly()
        // 30065 is a manga, although the path says `anime-entry`: the endpoint takes both kinds of
        // media.
        await ask("POST", "library/anime-entry/update-repeat", { mediaId: 30065, repeat: 2 })
        expect((await read<MangaEntry>("manga/entry/30065")).listData?.repeat).toBe(2)
    })
})

describe("a scan", () => {
    it("reports its progress and finds new files", async () => {
        const { ask, read, events } = connectDirectly()
        // A function, because the list has to be read again after the scan to compare it with the
        // earlier one.
        const missing = async () => (await read<MissingEpisodes>("library/missing-episodes")).episodes ?? []
        const before = await missing()
        const isDone = vi.fn()
        const request = { skipLockedFiles: true, skipIgnoredFiles: true }
        // Two scans are requested at once, and `isDone` is called only after both requests were
        // answered.
        const scans = [ask("POST", "library/scan", request), ask("POST", "library/scan", request)]
        // Not awaited, because the scans wait for the fake clock that the next lines advance.
        Promise.all(scans).then(isDone)
        await vi.advanceTimersByTimeAsync(15_000)
        expect(isDone).not.toHaveBeenCalled()
        // Together with the wait above this makes 21 seconds. Both requests must be answered by
        // then, but not yet after 15.
        await vi.advanceTimersByTimeAsync(6000)
        expect(isDone).toHaveBeenCalled()

        const progress = events.filter(([type]) => type === "scan-progress").map(([, percent]) => Number(percent))
        // `toSorted` returns a copy, so this compares the reported order with the ascending one. A
        // second run after the first would drop from 100 to 0 and fail here.
        expect(progress).toEqual(progress.toSorted((one, other) => one - other))
        expect([progress.at(0), progress.at(-1)]).toEqual([0, 100])
        expect((await missing()).length).toBeLessThan(before.length)
    })

    it("finds downloaded files, and starts automatically if the user has enabled that", async () => {
        const { ask, read, events } = connectDirectly()
        const { media, episodes } = await read<AnimeEntry>(`library/anime-entry/${LIGHTHOUSE}`)
        const torrent = { name: "Ten", infoHash: "10", episodeNumber: 10 }
        const smartSelect = { enabled: false, missingEpisodeNumbers: [] }
        const request = { torrents: [torrent], destination: "/media/anime", smartSelect, media }
        // Switched on before the download starts, so that the setting is in force when the files
        // arrive.
        await ask("PATCH", "settings/path", { path: "library.autoScan", value: true })
        await ask("POST", "torrent-client/download", request)
        const find = async () =>
            (await read<TorrentClientTorrent[]>("torrent-client/list")).find(({ hash }) => hash === "10")
        expect(await find()).toMatchObject({ status: "queued", progress: 0 })
        // Five simulated minutes cover the download and the automatic scan that follows it.
        await vi.advanceTimersByTimeAsync(300_000)
        expect(await find()).toMatchObject({ status: "seeding", progress: 1 })
        expect(events.map(([type]) => type)).toContain("auto-scan-completed")
        const entry = await read<AnimeEntry>(`library/anime-entry/${LIGHTHOUSE}`)
        // Compared with the count from before the download: exactly the one episode of the torrent
        // is new.
        expect(entry.episodes).toHaveLength(Number(episodes?.length) + 1)
    })
})

it("returns saved settings, also in the status, and rejects unknown settings", async () => {
    const { ask, read } = connectDirectly()
    // `autoDownloader` is sent as disabled but expected to stay enabled below, so this endpoint
    // must leave that group alone.
    await ask("PATCH", "settings", { anilist: { hideAudienceScore: true }, autoDownloader: { enabled: false } })
    await ask("PATCH", "settings/path", { path: "library.autoScan", value: true })
    // `enableManga` was never sent. Expecting it shows that changing one path keeps the other
    // settings of the same group.
    const changed = { anilist: { hideAudienceScore: true }, library: { autoScan: true, enableManga: true } }
    expect(await read<ServerSettings>("settings")).toMatchObject({ ...changed, autoDownloader: { enabled: true } })
    await ask("PATCH", "debrid/settings", { settings: { enabled: false } })
    expect(await read<ServerStatus>("status")).toMatchObject({ settings: changed, debridSettings: { enabled: false } })
    // The paths name a whole group, an unknown setting, and names that every object inherits. None
    // of them is a single known setting, so each must be refused with an error that contains the
    // path.
    for (const path of ["library", "library.nothing", "__proto__.polluted", "library.__proto__"]) {
        await expect(ask("PATCH", "settings/path", { path, value: 1 }), path).rejects.toThrow(path)
    }
})

it("finds media by words without accents, and returns them in pages", async () => {
    const { ask } = connectDirectly()
    const search = async (variables: object) => (await ask("POST", "anilist/list-anime", variables)) as AnilistPage
    // The search mixes upper and lower case and has no accents. Comparing with an array of one
    // element also demands that nothing else is found.
    expect((await search({ search: "todaimori FUYU" })).Page?.media).toMatchObject([{ id: LIGHTHOUSE }])
    const variables = { genres: ["Drama"], sort: ["SCORE_DESC"], perPage: 5 }
    const [first, second] = [await search(variables), await search({ ...variables, page: 2 })]
    // Joins both pages before comparing, so the descending order must also hold across the page
    // break. Media without a score count as 0.
    const scores = [first, second].flatMap(({ Page }) => Page?.media?.map((media) => media?.meanScore ?? 0) ?? [])
    expect(scores).toEqual(scores.toSorted((one, other) => other - one))
    expect(first.Page?.pageInfo).toEqual({ currentPage: 1, hasNextPage: true })
    expect(second.Page?.media).not.toContain(first.Page?.media?.[0])
})

// Each case holds a title, the content, the target format and a part of the expected result. The
// contents cover Windows line ends, times without hours, cue settings, commas within the text, and
// style codes. For example, `01:01.000` must become `0:01:01.00` in ASS, with an added hour and
// hundredths instead of thousandths.
it.each([
    [
        "SubRip to WebVTT",
        "1\r\n00:00:01,500 --> 00:01:02,000\r\nTwo\r\nlines\r\n",
        "vtt",
        "00:00:01.500 --> 00:01:02.000\nTwo\nlines",
    ],
    [
        "WebVTT to ASS",
        "WEBVTT\n\n01:01.000 --> 01:02.500 line:0\nHello, you",
        "ass",
        "0:01:01.00,0:01:02.50,Default,,0,0,0,,Hello, you",
    ],
    [
        "ASS to WebVTT",
        "Dialogue: 0,1:00:00.00,1:00:01.25,Main,,0,0,0,,{\\i1}Hello,\\Nyou",
        "vtt",
        "01:00:00.000 --> 01:00:01.250\nHello,\nyou",
    ],
])("converts subtitles from %s", async (_case, content, to, expected) => {
    const { ask } = connectDirectly()
    // Checks only for the converted cue, so the headers that a format puts before it don't matter.
    expect(await ask("POST", "directstream/subs/convert-subs", { url: "", content, to })).toContain(expected)
})
