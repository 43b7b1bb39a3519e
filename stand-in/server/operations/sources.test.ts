import { afterEach, beforeEach, describe, expect, it, vi } from "vitest"
import type { AnimeEntry, MissingEpisodes } from "@/core/records/anime-entry"
import type { AutoDownloaderItem } from "@/core/records/auto-downloader"
import type { DebridTorrentItem } from "@/core/records/debrid"
import type { AllExtensions, Extension } from "@/core/records/extension"
import type { LibraryCollection } from "@/core/records/library-collection"
import type { LocalFile } from "@/core/records/local-file"
import type {
    ChapterContainer,
    MangaPage,
    MangaPreferences,
    MangaSearchResult,
    PageContainer,
} from "@/core/records/manga"
import type { Playlist, PlaylistClientMessage } from "@/core/records/playlist"
import type { TorrentSearchResult } from "@/core/records/torrent"
import { SPECIAL_ANIME } from "../library/special-anime"
import { FileReply } from "../operation"
import { connectDirectly } from "./direct-connection"

const TODAY = new Date("2026-02-14T20:00:00Z")
/** An airing anime with nine aired episodes. */
const LIGHTHOUSE = 1001
const PROVIDER = "paper-harbour"

beforeEach(() => void vi.useFakeTimers({ now: TODAY }))
afterEach(() => void vi.useRealTimers())

async function readManga({ ask, read }: ReturnType<typeof connectDirectly>) {
    const { entries = {} } = await read<MangaPreferences>("manga/preferences")
    const chapters = async (mediaId: number, provider = PROVIDER) =>
        (await ask("POST", "manga/chapters", { mediaId, provider })) as ChapterContainer
    const answers = await Promise.allSettled(Object.keys(entries ?? {}).map((id) => chapters(Number(id))))
    const found = (isThere: boolean) =>
        Number(Object.keys(entries ?? {}).find((_, index) => (answers[index]?.status === "fulfilled") === isThere))
    return { chapters, present: found(true), missing: found(false) }
}

const proxied = ({ url, headers }: MangaPage = {}) =>
    `image-proxy?${new URLSearchParams({ url: url ?? "", headers: JSON.stringify(headers) })}`

describe("manga", () => {
    it("is read from its provider, or from the downloads if the chapter was downloaded", async () => {
        const connection = connectDirectly()
        const { ask, read, events } = connection
        const { chapters, present: mediaId } = await readManga(connection)
        const chapterId = (await chapters(mediaId)).chapters?.[0]?.id
        const request = { mediaId, provider: PROVIDER, chapterId, doublePage: false }
        const open = async () => (await ask("POST", "manga/pages", request)) as PageContainer
        const remote = await open()
        expect([remote.isDownloaded, Object.keys(remote.pages?.[0]?.headers ?? {})]).toEqual([false, ["Referer"]])

        await ask("DELETE", "manga/download-queue")
        await ask("POST", "manga/download-chapters", {
            ...request,
            chapterIds: [chapterId, chapterId],
            startNow: false,
        })
        expect(await read("manga/download-queue")).toMatchObject([{ chapterId, status: "not_started" }])
        await ask("POST", "manga/download-queue/start")
        await vi.advanceTimersByTimeAsync(5000)
        expect(await read("manga/download-queue")).toEqual([])
        expect(events.at(-1)).toEqual(["chapter-download-queue-updated", null])

        const local = await open()
        expect(local.isDownloaded).toBe(true)
        const addresses = [proxied(remote.pages?.[2]), `/manga-downloads/${local.pages?.[2]?.url}`]
        const pictures = await Promise.all(addresses.map((address) => ask("GET", address)))
        expect(pictures[0]).toBeInstanceOf(FileReply)
        expect(pictures[0]).toEqual(pictures[1])
        await expect(ask("GET", proxied({ ...remote.pages?.[2], headers: {} }))).rejects.toThrow("its own site")
    })

    it("has a chapter with one page that loads at the fourth attempt and one page that never loads", async () => {
        const connection = connectDirectly()
        const { ask } = connection
        const { chapters, present: mediaId } = await readManga(connection)
        const chapterId = (await chapters(mediaId)).chapters?.find(({ chapter }) => chapter === "13")?.id
        const request = { mediaId, provider: PROVIDER, chapterId, doublePage: false }
        const { pages } = (await ask("POST", "manga/pages", request)) as PageContainer
        const load = async (page: number) => {
            const [{ status }] = await Promise.allSettled([
                ask("GET", proxied(pages?.find(({ index }) => index === page))),
            ])
            return status === "fulfilled"
        }
        const attempts = async (page: number) => [
            await load(page),
            await load(page),
            await load(page),
            await load(page),
        ]
        expect(await attempts(3)).toEqual([false, false, false, true])
        expect(await attempts(6)).toEqual([false, false, false, false])
    })

    it("is found after a manual match if the provider lists it under another title", async () => {
        const connection = connectDirectly()
        const { ask, read } = connection
        const { chapters, missing: mediaId } = await readManga(connection)
        const { media } = await read<{ media: { title: { userPreferred: string } } }>(`manga/entry/${mediaId}`)
        const query = media.title.userPreferred
        const [found] = (await ask("POST", "manga/search", { provider: PROVIDER, query })) as MangaSearchResult[]
        const mapping = { provider: PROVIDER, mediaId, mangaId: found?.id }
        expect(await ask("POST", "manga/manual-mapping/preview", mapping)).toMatchObject({
            languages: ["en", "es", "fr", "pt"],
        })
        await ask("POST", "manga/manual-mapping", mapping)
        expect((await chapters(mediaId)).chapters?.length).toBeGreaterThan(0)
        await ask("POST", "manga/remove-mapping", mapping)
        await expect(chapters(mediaId)).rejects.toThrow("No chapters found")
    })

    it("gets a missing source from a refresh, whose result is kept until it is dismissed", async () => {
        const { ask, read, events } = connectDirectly()
        const before = Object.keys((await read<MangaPreferences>("manga/preferences")).entries ?? {})
        await ask("POST", "manga/source-refresh", { mode: "find_missing" })
        await expect(ask("POST", "manga/source-refresh", { mode: "find_missing" })).rejects.toThrow("already running")
        await vi.advanceTimersByTimeAsync(60_000)
        const job = await read<{ status: string; result: { found: number } }>("manga/source-refresh")
        expect(job).toMatchObject({ status: "completed" })
        expect(events.findLast(([type]) => type === "manga-source-refresh-job-updated")).toEqual([
            expect.anything(),
            job,
        ])
        const after = Object.keys((await read<MangaPreferences>("manga/preferences")).entries ?? {})
        expect(job.result.found).toBeGreaterThan(0)
        expect(after).toHaveLength(before.length + job.result.found)
        expect(await ask("DELETE", "manga/source-refresh")).toBeUndefined()
    })
})

describe("extensions", () => {
    const ids = (extensions: Extension[] | null | undefined) => extensions?.map(({ id }) => id)
    const readAll = (ask: ReturnType<typeof connectDirectly>["ask"]) =>
        ask("POST", "extensions/all", { withUpdates: true }) as Promise<AllExtensions>

    it("can be installed, updated and disabled, and the lists change accordingly", async () => {
        const { ask, read, events } = connectDirectly()
        const { hasUpdate } = await readAll(ask)
        expect(hasUpdate?.length).toBeGreaterThan(0)
        for (const { manifestURI: manifestUri } of hasUpdate ?? []) {
            await ask("POST", "extensions/external/install", { manifestUri })
        }
        expect(await read("extensions/updates")).toEqual([])

        const market = await read<Extension[]>("extensions/marketplace")
        const fresh = market.find(({ id }) => id === "inkwell-lane")
        await ask("POST", "extensions/external/install", { manifestUri: fresh?.manifestURI })
        expect(ids(await read("extensions/list/manga-provider"))).toEqual(["local-manga"])
        await vi.waitUntil(() => events.at(-1)?.[0] === "extensions-reloaded", 60_000)
        expect(ids(await read("extensions/list/manga-provider"))).toContain("inkwell-lane")
        await ask("POST", "extensions/external/disabled", { id: "inkwell-lane", disabled: true })
        expect(ids(await read("extensions/list/manga-provider"))).not.toContain("inkwell-lane")
        expect(ids((await readAll(ask)).disabledExtensions)).toContain("inkwell-lane")
    })

    it("wait for permissions, which can only be granted with the code that the server sent", async () => {
        const { ask, events } = connectDirectly()
        const waiting = (await readAll(ask)).invalidExtensions?.find(
            ({ pluginPermissionDescription }) => pluginPermissionDescription,
        )
        const grant = (clientId: string) =>
            ask("POST", "extensions/plugin-permissions/grant", { id: waiting?.id, clientId })
        for (const guess of ["", "CODE:", "CODE:undefined"]) expect(await grant(guess)).toBe(false)
        const [, code] = String(events.at(-1)?.[1]).split("$$$")
        expect(await grant(`CODE:${code}`)).toBe(true)
        expect(ids((await readAll(ask)).extensions)).toContain(waiting?.id)
    })
})

it.each([
    ["attic-shelf", "anime", (id: number) => `library/anime-entry/${id}`],
    ["attic-shelf", "manga", (id: number) => `manga/entry/${id}`],
])("the source %s lists its own %s in pages, and AniList doesn't contain them", async (provider, kind, pathOf) => {
    const { ask, read } = connectDirectly()
    const list = (search: string, page = 1) =>
        ask("POST", `custom-source/provider/list/${kind}`, { provider, search, page, perPage: 20 }) as Promise<{
            media: AnimeEntry["media"][]
            totalPages: number
        }>
    const { media, totalPages } = await list("")
    expect(totalPages).toBeGreaterThan(5)
    expect((await list("", totalPages)).media.length).toBeGreaterThan(0)
    const [first] = media
    const id = Number(first?.id)
    expect(id).toBeGreaterThanOrEqual(2 ** 31)
    const title = String(first?.title?.userPreferred)
    expect((await list(title)).media).toContainEqual(first)
    expect((await read<AnimeEntry>(pathOf(id))).media).toEqual(first)
    const known = (await ask("POST", kind === "anime" ? "anilist/list-anime" : "manga/anilist/list", {
        search: title,
        page: 1,
        perPage: 50,
    })) as { Page: { media: AnimeEntry["media"][] } }
    expect(known.Page.media).not.toContainEqual(first)
})

it("runs a provider's source code in the playground and logs each message with its level", async () => {
    const { ask } = connectDirectly()
    const code = `
        interface Found { name: string }
        export class Provider implements Readonly<object> {
            private readonly sites: Map<string, Found[]> = new Map<string, Found[]>()
            async search({ media, query }: { media?: { id: number }, query: string }): Promise<Found[]> {
                console.log("looking for", query); console.warn("slowly")
                console.error({ tired: true } as unknown)
                return [{ name: query + media!.id }] satisfies Found[]
            }
            getLatest(): Found[] { throw new Error("Nothing new") }
        }`
    const run = (name: string, inputs: object) =>
        ask("POST", "extensions/playground/run", {
            params: { type: "anime-torrent-provider", language: "typescript", code, function: name, inputs },
        }) as Promise<{ logs: string; value: string }>
    const { logs, value } = await run("search", { mediaId: LIGHTHOUSE, query: "Tide" })
    expect(JSON.parse(value)).toEqual([{ name: `Tide${LIGHTHOUSE}` }])
    expect(logs).toContain("|INF| extension > (console.log): looking for Tide")
    expect(logs).toContain("|WRN| extension > (console.warn): slowly")
    expect(logs).toContain("|ERR| extension > (console.error): { tired: true }")
    expect((await run("getLatest", { mediaId: 0 })).logs).toMatch(/\|ERR\|.*Nothing new/)
    expect((await run("smartSearch", { mediaId: 0 })).logs).toMatch(/\|ERR\|.*smartSearch/)
})

describe("torrents", () => {
    async function search({ ask, read }: ReturnType<typeof connectDirectly>, changes: object, id = LIGHTHOUSE) {
        const { media } = await read<AnimeEntry>(`library/anime-entry/${id}`)
        const variables = {
            query: "",
            batch: false,
            type: "smart",
            provider: "tidewire,lantern-bay",
            resolution: "",
            ...changes,
        }
        return { media, ...((await ask("POST", "torrent/search", { media, ...variables })) as TorrentSearchResult) }
    }

    it("are found by episode, if it has aired, and by words", async () => {
        const connection = connectDirectly()
        const { previews } = await search(connection, { episodeNumber: 9, resolution: "720" })
        expect(previews?.length).toBeGreaterThan(1)
        for (const preview of previews ?? []) {
            expect(preview).toMatchObject({ torrent: { resolution: "720p" }, episode: { episodeNumber: 9 } })
        }
        expect((await search(connection, { episodeNumber: 13 })).previews).toEqual([])
        expect((await search(connection, { episodeNumber: 1, batch: true })).previews).toEqual([])
        const simple = { type: "simple", episodeNumber: 0 }
        expect((await search(connection, { ...simple, query: "lighthouse amadare" })).torrents).not.toEqual([])
        expect((await search(connection, { ...simple, query: "lighthouse trombone" })).torrents).toEqual([])
    })

    it("have titles that match to different degrees or can't be parsed, and are limited to 500 results", async () => {
        const connection = connectDirectly()
        const words = { type: "simple", episodeNumber: 0, provider: "lantern-bay" }
        const { torrents, torrentMetadata } = await search(connection, words)
        const distances = torrents?.map(({ infoHash }) => torrentMetadata?.[infoHash ?? ""]?.distance)
        expect(new Set(distances)).toEqual(new Set([0, 20, 21, undefined]))
        for (const [list, variables] of [
            ["previews", { episodeNumber: 1 }],
            ["previews", { batch: true }],
            ["torrents", { type: "simple", query: "glasshouse" }],
        ] as const) {
            expect((await search(connection, variables, SPECIAL_ANIME.withManyReleases))[list]).toHaveLength(500)
        }
    })

    it("of one airing anime are found only when the search is repeated", async () => {
        const connection = connectDirectly()
        const again = () => search(connection, { episodeNumber: 15 }, SPECIAL_ANIME.withLateReleases)
        expect(await again()).toMatchObject({ media: { status: "RELEASING" }, previews: [] })
        expect((await again()).previews).not.toEqual([])
    })

    it("can only be saved as files after the client has returned the code that it received", async () => {
        const { ask, events } = connectDirectly()
        const request = { download_urls: ["https://tidewire.example/download/1.torrent"], destination: "/media" }
        const download = (clientId: string) => ask("POST", "download-torrent-file", { ...request, clientId })
        const first = download("client")
        const code = events.at(-1)?.[1]
        await expect(download("CODE:wrong")).rejects.toThrow()
        await download(`CODE:${code}`)
        await first
        const unanswered = expect(download("client")).rejects.toThrow()
        await vi.advanceTimersByTimeAsync(60_000)
        await unanswered
    })

    it("are added to the library through the debrid service", async () => {
        const connection = connectDirectly()
        const { ask, read, events } = connection
        const { episodes: missing } = await read<MissingEpisodes>("library/missing-episodes")
        const { baseAnime, episodeNumber } = missing?.find(({ isMissingGroup }) => !isMissingGroup) ?? {}
        const { media, previews } = await search(connection, { episodeNumber }, Number(baseAnime?.id))
        const [torrent] = previews?.map((preview) => preview.torrent) ?? []
        await ask("PATCH", "settings/path", { path: "library.autoScan", value: true })
        await ask("POST", "debrid/torrents", { torrents: [torrent], destination: "/media/anime", media })
        const find = async () => (await read<DebridTorrentItem[]>("debrid/torrents"))[0]
        expect(await find()).toMatchObject({ name: torrent?.name, isReady: false, isQueuedForLocalDownload: true })
        await vi.advanceTimersByTimeAsync(120_000)
        expect(await find()).toMatchObject({
            isReady: true,
            isQueuedForLocalDownload: false,
            isDownloadingLocally: false,
        })
        expect(events).toContainEqual(["debrid-download-progress", expect.objectContaining({ status: "completed" })])
        const { episodes } = await read<AnimeEntry>(`library/anime-entry/${media?.id}`)
        expect(episodes?.map((episode) => episode.episodeNumber)).toContain(episodeNumber)
    })

    it("are found by the auto downloader's rules, each only once", async () => {
        const { ask, read } = connectDirectly()
        const names = async () =>
            (await read<AutoDownloaderItem[]>("auto-downloader/items")).map(({ torrentName }) => torrentName)
        await ask("POST", "auto-downloader/run")
        const found = await names()
        await ask("POST", "auto-downloader/run")
        expect(await names()).toEqual(found)
        expect(new Set(found).size).toBe(found.length)
    })

    it("leave the auto downloader's queue once a scan has found the downloaded files", async () => {
        const { ask, read } = connectDirectly()
        const items = () => read<AutoDownloaderItem[]>("auto-downloader/items")
        const { id, ruleId, magnet, mediaId } = (await items()).find(({ downloaded }) => !downloaded) ?? {}
        await ask("POST", "torrent-client/rule-magnet", { magnetUrl: magnet, ruleId, queuedItemId: id })
        expect(await items()).toContainEqual(expect.objectContaining({ id, downloaded: true }))
        const { episodes: before } = await read<AnimeEntry>(`library/anime-entry/${mediaId}`)
        await vi.advanceTimersByTimeAsync(600_000)
        const scan = ask("POST", "library/scan", { skipLockedFiles: true, skipIgnoredFiles: true })
        await vi.advanceTimersByTimeAsync(30_000)
        await scan
        expect(await items()).not.toContainEqual(expect.objectContaining({ id }))
        const { episodes: after } = await read<AnimeEntry>(`library/anime-entry/${mediaId}`)
        expect(after?.length).toBeGreaterThan(before?.length ?? 0)
    })
})

it("unmatches only the requested file", async () => {
    const { ask, read } = connectDirectly()
    const files = await read<LocalFile[]>("library/local-files")
    const file = files.find(({ mediaId }) => mediaId === LIGHTHOUSE)
    await ask("PATCH", "library/local-files", { paths: [file?.path], action: "unmatch" })
    const { unmatchedLocalFiles } = await read<LibraryCollection>("library/collection")
    expect(unmatchedLocalFiles?.map(({ path }) => path)).toContain(file?.path)
    const after = await read<LocalFile[]>("library/local-files")
    expect(after.filter(({ mediaId }) => mediaId === LIGHTHOUSE)).toHaveLength(
        files.filter(({ mediaId }) => mediaId === LIGHTHOUSE).length - 1,
    )
})

it("moves through a playlist, updates the list progress, and ends the playlist after the last episode", async () => {
    const { read, send, events } = connectDirectly()
    const [playlist] = await read<Playlist[]>("playlists")
    const play = (payload: PlaylistClientMessage) => send({ type: "playlist", payload })
    const device = { clientId: "client", localFilePlaybackMethod: "nativePlayer", streamPlaybackMethod: "nativePlayer" }
    play({ type: "start-playlist", payload: { dbId: Number(playlist?.dbId), ...device } })
    expect(events.at(-1)).toMatchObject([
        "playlist",
        { type: "play-episode", payload: { playlistEpisode: { watchType: "localfile" } } },
    ])
    for (const _ of playlist?.episodes ?? []) {
        play({ type: "play-episode", payload: { which: "next", isCurrentCompleted: true } })
    }
    expect(events.at(-1)).toEqual(["playlist", { type: "current-playlist", payload: {} }])
    for (const { episode } of playlist?.episodes ?? []) {
        const { listData } = await read<AnimeEntry>(`library/anime-entry/${episode?.baseAnime?.id}`)
        expect(listData?.progress).toBe(episode?.progressNumber)
    }
})

it("reads an issue report back from its archive, even if it contains braces and non-ASCII characters", async () => {
    const { ask } = connectDirectly()
    const request = { pageUrl: "app://{client}/settings", dataPreview: "{}" }
    const lists = { networkLogs: [request, request], reactQueryLogs: [] }
    const recording = { description: "“雨” }\n{", ...lists, isAnimeLibraryIssue: true }
    await ask("POST", "report/issue", recording)
    const { body } = (await ask("GET", "report/issue/download")) as FileReply
    const form = `--boundary\r\nContent-Disposition: form-data; name="file"\r\n\r\n${new TextDecoder().decode(Buffer.from(body))}\r\n--boundary--`
    const reply = (await ask("POST", "report/issue/decompress", form)) as FileReply
    expect(JSON.parse(String(reply.body)).data).toMatchObject({
        description: recording.description,
        networkLogs: [{ pageUrl: "$ref:r0" }, { pageUrl: "$ref:r0" }],
        records: { r0: request.pageUrl },
        scanLogs: [expect.anything(), expect.anything()],
    })
})
