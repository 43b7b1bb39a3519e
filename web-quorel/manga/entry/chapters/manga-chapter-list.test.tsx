import { act, fireEvent, screen, waitFor, within } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { Provider } from "jotai"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { toast } from "@/core/browser/toast"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { Extension } from "@/core/records/extension"
import type { MangaChapter, MangaEntry } from "@/core/records/manga"
import type { MangaDownloadData } from "@/core/records/manga-download"
import { appStore } from "@/core/state/app-store"
import { queryClient } from "@/core/state/query-client"
import { serverStatusAtom } from "@/core/state/server-status"
import { type TovCommandContextValue, tovCommandInjectablesAtom } from "@/core/state/tov-command-injectables"
import { chooseOption } from "@/ui/fields/choose-option"
import { useMangaEntryDownloadData } from "../../downloads/entry-download-data"
import {
    mangaEntryFiltersAtom,
    mangaEntryProviderAtom,
    mangaPreferencesSyncedAtom,
} from "../../preferences/manga-preferences"
import { currentMangaChapterAtom } from "../../reader/current-chapter"
import { mangaResumeLocationsAtom } from "../../reader/resume-locations"
import { MangaChapterList } from "./manga-chapter-list"

// Replaced, because the reader would cover the list when a test opens a chapter.
vi.mock("../../places", () => ({ ChapterReaderDrawer: () => null }))

const server = createFakeServer()
const user = userEvent.setup()
const PROVIDERS = "GET /extensions/list/manga-provider"
const CHAPTERS = "POST /manga/chapters"
const DOWNLOADS = "POST /manga/download-data"

const reading: MangaEntry = { mediaId: 7, listData: { status: "CURRENT", progress: 1 } }
const chapter = (number: number, provider = "dex"): MangaChapter => ({
    id: `c${number}`,
    chapter: String(number),
    title: `Night ${number}`,
    provider,
})

beforeEach(() => {
    appStore.set(serverStatusAtom, {})
    appStore.set(mangaPreferencesSyncedAtom, true)
    appStore.set(mangaEntryProviderAtom, { 7: "dex" })
    server.replies[PROVIDERS] = [
        { id: "dex", name: "Dex" },
        { id: "plus", name: "Plus" },
    ] satisfies Extension[]
    server.replies["GET /manga/source-refresh"] = null
    server.replies[CHAPTERS] = { mediaId: 7, provider: "dex", chapters: [1, 2, 3, 4].map((number) => chapter(number)) }
    serveDownloads({})
})

afterEach(() => {
    appStore.set(serverStatusAtom, undefined)
    appStore.set(mangaPreferencesSyncedAtom, false)
    appStore.set(mangaEntryProviderAtom, {})
    appStore.set(mangaEntryFiltersAtom, {})
    appStore.set(mangaResumeLocationsAtom, {})
    appStore.set(currentMangaChapterAtom, undefined)
})

const serveDownloads = (data: MangaDownloadData) => {
    server.replies[DOWNLOADS] = data
}

function List({ entry }: { entry: MangaEntry }) {
    return <MangaChapterList mediaId="7" entry={entry} {...useMangaEntryDownloadData(7)} />
}

const listOf = (entry: MangaEntry) => (
    <Provider store={appStore}>
        <List entry={entry} />
    </Provider>
)
const openList = (entry = reading) => renderOnTestPage(listOf(entry))

const button = (name: string | RegExp) => screen.findByRole("button", { name })
const row = async (text: string) => within((await screen.findByText(text)).closest("tr") as HTMLElement)
const titles = () => screen.queryAllByText(/^Night/).map(({ textContent }) => textContent)
const getPalette = () => appStore.get(tovCommandInjectablesAtom).get("manga-chapters")
const requests = (start: string) => server.events.filter((event) => event.startsWith(start))

test("shows only unread chapters at first, and opens chapters in the reader", async () => {
    const page = await openList()
    await screen.findByText("Night 2")
    expect(titles()).toEqual(["Night 2", "Night 3", "Night 4"])
    await user.click(await screen.findByRole("checkbox", { name: "Show unread" }))
    expect(titles()).toEqual(["Night 4", "Night 3", "Night 2", "Night 1"])

    await user.click((await row("Night 4")).getByRole("button", { name: "Read" }))
    expect(appStore.get(currentMangaChapterAtom)).toMatchObject({ chapterId: "c4", provider: "dex", mediaId: 7 })
    await user.click(await button("Continue reading"))
    expect(appStore.get(currentMangaChapterAtom)).toMatchObject({ chapterId: "c2", chapterNumber: "2" })

    const palette = getPalette()
    expect(palette?.items.map(({ heading, value }) => `${heading}: ${value}`)).toEqual([
        "Next Chapter: Chapter 2",
        "Upcoming Chapters: Chapter 2",
        "Upcoming Chapters: Chapter 3",
        "Upcoming Chapters: Chapter 4",
    ])
    const found = palette?.items.filter((item) => palette.filter?.({ item, input: "T 3" }))
    found?.[0]?.onSelect({ ctx: {} as TovCommandContextValue })
    expect(appStore.get(currentMangaChapterAtom)).toMatchObject({ chapterId: "c3" })
    page.unmount()
    expect(getPalette()).toBeUndefined()
})

test("shows the remaining unread chapters in order after the progress has changed, and all chapters after the last one", async () => {
    const page = await openList()
    await screen.findByText("Night 2")
    const readUntil = (progress: number) =>
        page.rerender(listOf({ mediaId: 7, listData: { status: "CURRENT", progress } }))
    readUntil(2)
    expect(titles()).toEqual(["Night 3", "Night 4"])
    expect(getPalette()?.items[0]?.value).toBe("Chapter 3")
    readUntil(4)
    expect(titles()).toEqual(["Night 4", "Night 3", "Night 2", "Night 1"])
})

test("continues with the version of the next chapter that the user has begun", async () => {
    server.replies[CHAPTERS] = { chapters: [chapter(2), { ...chapter(2), id: "c2-es" }] }
    const begun = { chapterId: "c2-es", provider: "dex", pageIndex: 3, updatedAt: Date.now() }
    appStore.set(mangaResumeLocationsAtom, { 7: begun })
    await openList()
    await user.click(await button("Continue reading"))
    expect(appStore.get(currentMangaChapterAtom)).toMatchObject({ chapterId: "c2-es" })
})

test("shows the chapters that match the stored filters, and stores changes to the filters", async () => {
    const settings = { supportsMultiScanlator: true, supportsMultiLanguage: true }
    server.replies[PROVIDERS] = [{ id: "plus" }, { id: "dex", name: "Dex", settings }] satisfies Extension[]
    server.replies[CHAPTERS] = {
        chapters: [
            { ...chapter(2), scanlator: "Kumo", language: "en" },
            { ...chapter(3), scanlator: "Crane", language: "es" },
            { ...chapter(4), scanlator: "Crane", language: "en" },
        ],
    }
    appStore.set(mangaEntryFiltersAtom, { "7$dex": { scanlators: ["Crane"], language: "en" } })
    await openList()
    await waitFor(() => expect(titles()).toEqual(["Night 4"]))
    const selected = ["Scanlator", "Language"].map((name) => screen.getByRole("combobox", { name }).textContent)
    expect(selected).toEqual(["Crane", "English"])
    ;(await row("Night 4")).getByText("Crane · English")
    await chooseOption("Scanlator", "All")
    await waitFor(() => expect(titles()).toEqual(["Night 2", "Night 4"]))
    await chooseOption("Language", "Español")
    await waitFor(() => expect(titles()).toEqual(["Night 3"]))
    const change = '{"filter":{"provider":"dex","scanlators":[""],"language":"es"}}'
    await waitFor(() => expect(requests("PATCH").at(-1)).toBe(`PATCH /manga/preferences/7 ${change}`))
})

test("queues the selected chapters, and doesn't allow selecting downloaded ones", async () => {
    serveDownloads({ downloaded: { dex: [{ chapterId: "c2" }], plus: [{ chapterId: "c3" }] }, queued: {} })
    await openList()
    await (await row("Night 2")).findByRole("img", { name: "Downloaded" })
    expect((await row("Night 2")).getByRole("checkbox")).toHaveProperty("disabled", true)

    await user.click((await row("Night 3")).getByRole("checkbox"))
    await user.click((await row("Night 4")).getByRole("checkbox"))
    await user.click(screen.getByRole("checkbox", { name: "Show downloaded" }))
    expect(titles()).toEqual(["Night 2"])
    serveDownloads({ queued: { dex: [{ chapterId: "c3" }, { chapterId: "c4" }] } })
    await user.click(await button("Download selected chapters (2)"))
    await waitFor(async () => expect((await row("Night 3")).getByText("Queued")).toBeTruthy())
    expect(requests("POST /manga/download-chapters")).toEqual([
        'POST /manga/download-chapters {"mediaId":7,"provider":"dex","chapterIds":["c3","c4"],"startNow":false}',
    ])
    expect(screen.queryByRole("button", { name: /^Download selected/ })).toBeNull()
    expect(titles()).toEqual(["Night 3", "Night 4"])
})

test("queues a single chapter, and offers to start the queue", async () => {
    await openList()
    await user.click(await (await row("Night 3")).findByRole("button", { name: "Download" }))
    await waitFor(() => expect(server.events).toContain("success: Chapters added to download queue"))
    expect(requests("POST /manga/download-chapters")).toEqual([expect.stringContaining('"chapterIds":["c3"]')])
    const start = vi.mocked(toast.success).mock.lastCall?.[1]?.action as { onClick?: () => void }
    start.onClick?.()
    await waitFor(() => expect(server.events).toContain("POST /manga/download-queue/start"))
})

test("doesn't offer to download chapters that are files on the server", async () => {
    appStore.set(mangaEntryProviderAtom, { 7: "local-manga" })
    server.replies[PROVIDERS] = [{ id: "local-manga", name: "Local" }] satisfies Extension[]
    server.replies[CHAPTERS] = { chapters: [chapter(2, "local-manga"), chapter(3)] }
    await openList()
    await (await row("Night 3")).findByRole("button", { name: "Download" })
    expect((await row("Night 2")).queryByRole("button", { name: "Download" })).toBeNull()
})

test("clears the selected chapters when the source changes", async () => {
    await openList()
    await screen.findByText("Night 2")
    const chaptersOfDex = server.replies[CHAPTERS]
    server.replies[CHAPTERS] = { mediaId: 7, provider: "plus", chapters: [chapter(3, "plus")] }
    await chooseOption("Source", "Plus")
    await waitFor(() => expect(titles()).toEqual(["Night 3"]))
    await user.click((await row("Night 3")).getByRole("checkbox"))
    await button("Download selected chapters (1)")

    server.replies[CHAPTERS] = chaptersOfDex
    await chooseOption("Source", "Dex")
    await screen.findByText("Night 2")
    expect(screen.queryByRole("button", { name: /^Download selected/ })).toBeNull()
})

test.each([
    [[], {}, "No manga source available"],
    [[], { 7: "gone" }, "Saved source unavailable"],
])("with the installed sources %j and the stored source %j, shows: %s", async (installed, stored, text) => {
    server.replies[PROVIDERS] = installed
    appStore.set(mangaEntryProviderAtom, stored)
    await openList()
    await screen.findByText(text)
    expect(await button("Manual match")).toHaveProperty("disabled", true)
})

test("until the shared preferences are loaded, uses the default source without storing or refreshing it", async () => {
    appStore.set(serverStatusAtom, { settings: { manga: { defaultMangaProvider: "plus" } } })
    appStore.set(mangaPreferencesSyncedAtom, false)
    appStore.set(mangaEntryProviderAtom, {})
    await openList()
    await screen.findByText("Night 2")
    expect(requests(CHAPTERS)).toEqual([`${CHAPTERS} {"mediaId":7,"provider":"plus"}`])
    expect(appStore.get(mangaEntryProviderAtom)).toEqual({})
    expect(await button("Refresh source")).toHaveProperty("disabled", true)
})

test("shows why a source failed, and offers a manual match and a retry", async () => {
    server.refused.add(CHAPTERS)
    server.replies["POST /manga/get-mapping"] = {}
    await openList()
    const failure = (await screen.findByText("No chapters found")).parentElement as HTMLElement
    expect(within(failure).getByText("Error: refused")).toBeTruthy()
    await user.click(within(failure).getByRole("button", { name: "Manual match" }))
    await screen.findByRole("dialog", { name: "Manual match" })
    await user.keyboard("{Escape}")

    server.refused.clear()
    await user.click(await button("Retry"))
    await screen.findByText("Night 2")
    await user.click(await button("Manual match"))
    await screen.findByRole("dialog", { name: "Manual match" })
})

test.each([null, { chapters: null }])("shows no chapters if the source responds with %j", async (reply) => {
    server.replies[CHAPTERS] = reply
    await openList()
    await screen.findByText("Try another source")
})

test("shows downloaded chapters if the list of sources can't be loaded, and doesn't request the list endlessly", async () => {
    server.refused.add(PROVIDERS)
    serveDownloads({ downloaded: { dex: [{ chapterId: "c9", chapterNumber: "9" }] } })
    await openList()
    await screen.findByText("Your sources could not be loaded")
    await user.click((await row("Chapter 9")).getByRole("button", { name: "Read" }))
    expect(appStore.get(currentMangaChapterAtom)).toMatchObject({ chapterId: "c9" })
    expect(requests(PROVIDERS).length).toBeLessThan(5)

    server.refused.clear()
    await user.click(await button("Retry"))
    await screen.findByText("Night 2")
})

test.each<[MangaEntry, boolean, string]>([
    [reading, false, "Refresh source"],
    [{ mediaId: 7, listData: { status: "REPEATING" } }, false, "Refresh source"],
    [
        { mediaId: 7, listData: { status: "PAUSED" } },
        true,
        "Source refresh is available for current and re-reading manga",
    ],
    [{ mediaId: 7 }, true, "Source refresh is available for current and re-reading manga"],
])("the refresh button for %j is disabled: %s, and has the tooltip: %s", async (entry, isDisabled, tooltip) => {
    server.replies["POST /manga/source-refresh"] = { id: "a", status: "running" }
    await openList(entry)
    const refresh = await button("Refresh source")
    expect(refresh).toHaveProperty("disabled", isDisabled)
    await user.hover(refresh)
    expect((await screen.findByRole("tooltip")).textContent).toBe(tooltip)
    if (isDisabled) return
    await user.click(refresh)
    await button("Refresh running")
    expect(screen.getByRole("combobox", { name: "Source" })).toHaveProperty("disabled", true)
    expect(server.events).toContain("info: Source refresh started")
    expect(server.events).toContain('POST /manga/source-refresh {"mode":"refresh_selected","mediaIds":[7]}')
    server.replies["GET /manga/source-refresh"] = { id: "a", status: "completed" }
    await act(() => queryClient.invalidateQueries())
    await waitFor(async () => expect(await button("Refresh source")).toHaveProperty("disabled", false))
})

test.each([
    ["dex", { chapters: [chapter(1)] }, ["PATCH", "POST"]],
    ["local-manga", { chapters: [chapter(1)] }, ["PATCH", "POST"]],
    // The local source isn't saved if it has no chapters, because it may be in use only until the server has loaded the
    // other sources.
    ["local-manga", { chapters: [] }, ["POST"]],
])("if the stored source isn't installed and %s responds with %j, a refresh sends %j", async (id, chapters, sent) => {
    appStore.set(mangaEntryProviderAtom, { 7: "gone", 8: "gone" })
    server.replies[PROVIDERS] = [{ id }]
    server.replies[CHAPTERS] = chapters
    await openList()
    await screen.findByText(/^Night 1$|Try another source/)
    await user.click(await button("Refresh source"))
    await waitFor(() => expect(server.events).toContain("info: Source refresh started"))
    const changes = requests("P").filter((event) => /preferences|source-refresh/.test(event))
    expect(changes.map((event) => event.split(" ")[0])).toEqual(sent)
    expect(appStore.get(mangaEntryProviderAtom)).toEqual({ 7: sent.length > 1 ? id : "gone", 8: "gone" })
})

test("doesn't refresh a source that the server failed to save", async () => {
    appStore.set(mangaEntryProviderAtom, { 7: "gone" })
    server.refused.add("PATCH /manga/preferences/7")
    await openList()
    await screen.findByText("Night 2")
    const refresh = await button("Refresh source")
    fireEvent.click(refresh)
    expect(refresh).toHaveProperty("disabled", true)
    await waitFor(() => expect(refresh).toHaveProperty("disabled", false))
    expect(server.events).toContain("error: Could not save manga preference")
    expect(requests("POST /manga/source-refresh")).toEqual([])
})

test("deletes or opens only the selected one of two downloads with the same ID", async () => {
    serveDownloads({
        downloaded: {
            dex: [{ chapterId: "c9", chapterNumber: "9" }],
            plus: [{ chapterId: "c9", chapterNumber: "9" }],
        },
        queued: { crane: [{ chapterId: "c8", chapterNumber: "8" }] },
    })
    await openList()
    expect((await row("Chapter 8")).getByRole("checkbox")).toHaveProperty("disabled", true)
    const listed = screen.getAllByText(/^Chapter \d+$/).map(({ textContent }) => textContent)
    expect(listed).toEqual(["Chapter 8", "Chapter 9", "Chapter 9"])
    const showsQueued = screen.getByRole("checkbox", { name: "Show queued" })
    await user.click(showsQueued)
    expect(screen.queryByText("Chapter 9")).toBeNull()
    await user.click(showsQueued)
    await user.click((await row("plus")).getByRole("button", { name: "Read" }))
    expect(appStore.get(currentMangaChapterAtom)).toMatchObject({ chapterId: "c9", provider: "plus" })

    const toggle = async (provider: string) => user.click((await row(provider)).getByRole("checkbox"))
    await toggle("dex")
    await user.click(await button("Delete selected chapters (1)"))
    await screen.findByText("Chapter 9, dex")
    await user.click(await button("Cancel"))
    await toggle("dex")
    await toggle("plus")
    await user.click(await button("Delete selected chapters (1)"))
    await screen.findByText("Chapter 9, plus")
    expect(requests("DELETE")).toEqual([])
    await user.click(await button("Delete"))
    expect(screen.queryByRole("button", { name: /^Delete selected/ })).toBeNull()
    await waitFor(() => expect(server.events).toContain("success: Chapters deleted"))
    expect(requests("DELETE")).toEqual([
        'DELETE /manga/download-chapter {"downloadIds":[{"mediaId":7,"provider":"plus","chapterId":"c9","chapterNumber":"9"}]}',
    ])
})
