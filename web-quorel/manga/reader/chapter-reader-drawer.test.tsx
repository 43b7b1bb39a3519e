import { act, cleanup, fireEvent, screen, waitFor, within } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { Provider } from "jotai"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { PageContainer } from "@/core/records/manga"
import { websocketConnectedAtom } from "@/core/socket/socket-state"
import { appStore } from "@/core/state/app-store"
import { queryClient } from "@/core/state/query-client"
import { serverAuthTokenAtom } from "@/core/state/server-auth-token"
import { serverStatusAtom } from "@/core/state/server-status"
import { type TovCommandContextValue, tovCommandInjectablesAtom } from "@/core/state/tov-command-injectables"
import { mangaEntryDownloadDataAtom } from "../downloads/entry-download-data"
import { ChapterReaderDrawer } from "./chapter-reader-drawer"
import { currentMangaChapterAtom } from "./current-chapter"
import { mangaReaderChapterLeftKeyAtom } from "./reader-keys"
import {
    mangaEntryReaderSettingsAtom,
    mangaOverflowPageContainerWidthAtom,
    mangaPageFitAtom,
    mangaPageStretchAtom,
    mangaReaderProgressBarAtom,
    mangaReadingDirectionAtom,
    mangaReadingModeAtom,
} from "./reader-settings"
import {
    mangaReaderBarHiddenAtom,
    mangaReaderCurrentPageAtom,
    mangaReaderZoomAtom,
    sourcesWithoutPageSizesAtom,
} from "./reader-view-state"
import { mangaResumeLocationsAtom } from "./resume-locations"
import { chapterReaderSettingsOpenAtom } from "./settings-panel/reader-settings-open"

const server = createFakeServer()
const PAGES = "POST /manga/pages"
const PROGRESS = "POST /manga/update-progress"

const chapterOf = (number: number, mediaId = 7) => ({
    chapterId: `c${number}`,
    chapterNumber: String(number),
    provider: "dex",
    mediaId,
})
const makePages = (count: number): PageContainer => ({
    pages: Array.from({ length: count }, (_, index) => ({ index, url: `https://a.example/${index}.png`, headers: {} })),
    pageDimensions: Object.fromEntries(
        Array.from({ length: count }, (_, index) => [index, { width: 1000, height: 1500 }]),
    ),
})

beforeEach(() => {
    vi.stubGlobal(
        "ResizeObserver",
        class {
            observe() {}
            unobserve() {}
            disconnect() {}
        },
    )
    appStore.set(serverStatusAtom, {})
    appStore.set(mangaReadingModeAtom, "paged")
    appStore.set(currentMangaChapterAtom, chapterOf(2))
    server.replies[PAGES] = makePages(6)
})

afterEach(() => {
    // Unmount the reader first. Otherwise, it would store the following values as the settings of its manga.
    cleanup()
    appStore.set(currentMangaChapterAtom, undefined)
    appStore.set(serverStatusAtom, undefined)
    appStore.set(mangaResumeLocationsAtom, {})
    appStore.set(mangaEntryReaderSettingsAtom, {})
    appStore.set(mangaReadingDirectionAtom, "ltr")
    appStore.set(mangaPageFitAtom, undefined)
    appStore.set(mangaPageStretchAtom, "none")
    appStore.set(mangaOverflowPageContainerWidthAtom, 50)
    appStore.set(mangaReaderBarHiddenAtom, false)
    appStore.set(chapterReaderSettingsOpenAtom, false)
    appStore.set(mangaReaderZoomAtom, 1)
    appStore.set(sourcesWithoutPageSizesAtom, [])
    appStore.set(mangaReaderProgressBarAtom, false)
    appStore.set(mangaEntryDownloadDataAtom, undefined)
    appStore.set(mangaReaderChapterLeftKeyAtom, "[")
    appStore.set(serverAuthTokenAtom, undefined)
    appStore.set(websocketConnectedAtom, false)
})

const readerWith = (...numbers: number[]) => (
    <Provider store={appStore}>
        <ChapterReaderDrawer
            entry={{ mediaId: 7, media: { id: 7, idMal: 70, chapters: 9 }, listData: { progress: 1 } }}
            chapterContainer={{
                mediaId: 7,
                provider: "dex",
                chapters: numbers.map((number) => ({ id: `c${number}`, chapter: String(number), provider: "dex" })),
            }}
            chapterIdToNumbersMap={new Map(numbers.map((number) => [`c${number}`, number]))}
        />
    </Provider>
)

async function openReader({ waitsForPages = true, reader = readerWith(1, 2, 3) } = {}) {
    const page = await renderOnTestPage(reader)
    if (waitsForPages) await screen.findByAltText("Page 0")
    return page
}

const press = (key: string, more = {}) => fireEvent.keyDown(document.body, { key, ...more })
const goToEnd = () => {
    for (let page = 1; page < 6; page++) press("ArrowRight")
}
const comeOnline = () => fireEvent(window, new Event("online"))
function failToLoad(picture: HTMLElement) {
    for (let attempt = 0; attempt < 4; attempt++) fireEvent.error(picture)
}
const currentPage = () => appStore.get(mangaReaderCurrentPageAtom)
const shownPages = () =>
    [...document.querySelectorAll("[id^='page-']")]
        .filter(({ className }) => !/(^| )hidden( |$)/.test(className))
        .map(({ id }) => id)
const view = () => document.querySelector("[data-chapter-horizontal-reader]") as HTMLElement

function clickAt(percent: number) {
    view().getBoundingClientRect = () => new DOMRect(0, 0, 100, 100)
    fireEvent.click(view(), { clientX: percent })
}

test("turns pages and changes chapters in the reading direction, but not before the first page", async () => {
    await openReader()
    press("ArrowLeft")
    expect(currentPage()).toBe(0)
    press("ArrowRight")
    view().scrollTop = 200
    clickAt(60)
    expect([shownPages(), view().scrollTop]).toEqual([["page-2"], 0])
    clickAt(40)
    expect(currentPage()).toBe(1)
    act(() => appStore.set(mangaReadingDirectionAtom, "rtl"))
    press("ArrowLeft")
    clickAt(10)
    expect(currentPage()).toBe(3)
    clickAt(50)
    expect([currentPage(), appStore.get(mangaReaderBarHiddenAtom)]).toEqual([3, true])
    const [leftButton] = screen.getAllByRole("button", { name: /chapter$/ })
    fireEvent.click(leftButton as HTMLElement)
    const openChapter = () => appStore.get(currentMangaChapterAtom)?.chapterId
    expect(openChapter()).toBe("c3")
    fireEvent.click(screen.getByRole("button", { name: "Previous chapter" }))
    expect(openChapter()).toBe("c2")
    press("[")
    expect(openChapter()).toBe("c3")
    press("]")
    expect(openChapter()).toBe("c2")
})

test("goes to the page selected in the bar or in the strip above it", async () => {
    await openReader()
    for (const picture of screen.getAllByAltText(/^Page/)) fireEvent.load(picture)
    expect(screen.queryByRole("button", { name: "Page 5" })).toBeNull()
    act(() => appStore.set(mangaReaderProgressBarAtom, true))
    const user = userEvent.setup()
    await user.click(screen.getByRole("button", { name: "Page 5" }))
    expect(shownPages()).toEqual(["page-4"])

    await user.click(screen.getByRole("button", { name: /^5\s*\/ 6$/ }))
    await user.click(await screen.findByRole("combobox", { name: "Page" }))
    await user.click(await screen.findByRole("option", { name: "3" }))
    expect(shownPages()).toEqual(["page-2"])
    await waitFor(() => expect(screen.queryByRole("combobox")).toBeNull())
})

test("a page that didn't load can be retried, and the other pages load nevertheless", async () => {
    await openReader()
    failToLoad(screen.getByAltText("Page 0"))
    const retry = screen.getByRole("button", { name: "Retry" })
    fireEvent.click(retry)
    expect(retry.isConnected).toBe(false)
    // The click doesn't also affect the pages.
    expect(appStore.get(mangaReaderBarHiddenAtom)).toBe(false)
    await waitFor(() => expect(screen.getByAltText("Page 5").getAttribute("src")).toBeTruthy())
})

test("reloads a page that didn't load once the browser is back online", async () => {
    await openReader()
    failToLoad(screen.getByAltText("Page 0"))
    expect(screen.getByRole("button", { name: "Retry" })).toBeDefined()
    comeOnline()
    await waitFor(() => expect(screen.queryByRole("button", { name: "Retry" })).toBeNull())
})

test("keys switch the settings for pages, and a key or a click on the strip hides the bar", async () => {
    appStore.set(mangaReadingModeAtom, "long-strip")
    await openReader()
    fireEvent.click(screen.getByAltText("Page 0"))
    fireEvent.click(screen.getByRole("button", { name: "Show bar" }))
    expect(appStore.get(mangaReaderBarHiddenAtom)).toBe(false)
    for (const [key, message, width] of [
        ["s", "Stretch", "50cqw"],
        ["f", "Cover", "100cqw"],
        ["m", "Single Page", "100cqw"],
        ["f", "True size", "1000px"],
        ["d", "Right to Left", "1000px"],
    ] as const) {
        press(key)
        expect(screen.getByRole("status").textContent).toBe(message)
        expect(document.getElementById("page-0")?.style.width).toBe(`calc(${width} * var(--page-zoom))`)
    }
    press("b")
    expect(appStore.get(mangaReaderBarHiddenAtom)).toBe(true)
    press("b")
    await waitFor(() => expect(screen.getByRole("status").textContent).toBe(""))
    fireEvent.click(screen.getByRole("button", { name: "Reading settings at a glance" }))
    const summary = (await screen.findByText("dex")).parentElement
    expect(summary?.textContent).toBe("dexm:Single Pagef:True sizez:100%s:Stretchd:Right to Left")
})

test.each(["long-strip", "paged"] as const)("applies a new page width while pages are shown: %s", async (mode) => {
    appStore.set(mangaReadingModeAtom, mode)
    appStore.set(mangaPageFitAtom, "larger")
    await openReader()
    act(() => appStore.set(mangaOverflowPageContainerWidthAtom, 80))
    expect(document.getElementById("page-0")?.style.width).toContain("80cqw")
})

test("hides the mouse pointer until it moves again", async () => {
    await openReader()
    const findHidden = () => document.querySelector(".cursor-none")
    await waitFor(() => expect(findHidden()).toBeTruthy())
    fireEvent.pointerMove(window)
    expect(findHidden()).toBeNull()
})

test("pairs pages, and shifts the pairs by an offset without leaving the current page", async () => {
    appStore.set(mangaReadingModeAtom, "double-page")
    const pages = makePages(6)
    const landscape = { width: 1000, height: 700 }
    server.replies[PAGES] = { ...pages, pageDimensions: { ...pages.pageDimensions, 2: landscape } }
    await openReader()
    press("ArrowRight")
    expect(shownPages()).toEqual(["page-2", "page-3"])
    expect(document.getElementById("page-2")?.style.width).toContain("50cqw")
    screen.getByRole("button", { name: /^3-4/ })
    press("ArrowRight", { shiftKey: true })
    expect(shownPages()).toEqual(["page-1", "page-2"])
    expect(screen.getByRole("status").textContent).toBe("Double Page Offset: 1")
    press("ArrowLeft", { shiftKey: true })
    expect(shownPages()).toEqual(["page-2", "page-3"])
    press("ArrowLeft", { shiftKey: true })
    expect(screen.getByRole("status").textContent).toBe("Double Page Offset: 0")
})

test("opens a chapter at the last read page, and loads that page first", async () => {
    appStore.set(mangaResumeLocationsAtom, {
        7: { chapterId: "c2", provider: "dex", pageIndex: 40, updatedAt: Date.now() },
    })
    await openReader()
    const requested = () =>
        [...document.querySelectorAll<HTMLImageElement>("[id^='page-'] img[src]")].map(({ alt }) => alt)
    // The stored page index is beyond the end of the chapter, so the last page opens.
    expect(requested()).toEqual(["Page 5"])
    fireEvent.load(screen.getByAltText("Page 5"))
    await waitFor(() => expect(requested()).toHaveLength(6))
    expect(appStore.get(mangaResumeLocationsAtom)[7]).toMatchObject({ pageIndex: 5 })
})

test("keeps the signed URLs of pages when the reading mode changes, but not for the next chapter", async () => {
    const headers = { Referer: "https://a.example/" }
    server.replies[PAGES] = { pages: [{ index: 0, url: "https://a.example/0.png", headers }], pageDimensions: {} }
    appStore.set(serverStatusAtom, { serverHasPassword: true })
    appStore.set(serverAuthTokenAtom, "secret")
    appStore.set(mangaReadingModeAtom, "long-strip")
    await openReader()
    const address = () => screen.getByAltText("Page 0").getAttribute("src")
    const before = address()
    expect(before).toContain("&token=")
    vi.useFakeTimers({ toFake: ["Date"], now: Date.now() + 60_000 })
    press("m")
    await waitFor(() => expect(view()).toBeTruthy())
    await waitFor(() => expect(address()).toBe(before))
    press("]")
    await waitFor(() => expect([null, before]).not.toContain(address()))
})

test("offers to update progress at the end of an unread chapter, then opens the next chapter", async () => {
    appStore.set(currentMangaChapterAtom, chapterOf(1))
    await openReader()
    goToEnd()
    expect(currentPage()).toBe(5)
    expect(screen.queryByRole("button", { name: /^Update progress/ })).toBeNull()
    press("]")
    await waitFor(() => expect(currentPage()).toBe(0))
    goToEnd()
    fireEvent.load(screen.getByAltText("Page 5"))
    fireEvent.click(await screen.findByRole("button", { name: "Update progress (2 / 9)" }))
    await waitFor(() => expect(appStore.get(currentMangaChapterAtom)).toMatchObject({ chapterId: "c3" }))
    expect(server.events.filter((event) => event.startsWith(PROGRESS))).toEqual([
        `${PROGRESS} {"chapterNumber":2,"mediaId":7,"malId":70,"totalChapters":9}`,
    ])
    await waitFor(() => expect(currentPage()).toBe(0))
})

test("stays in the chapter that the user opened during a progress update", async () => {
    await openReader()
    press("u")
    press("[")
    await waitFor(() => expect(server.events).toContainEqual(expect.stringContaining(PROGRESS)))
    await waitFor(() => expect(queryClient.isMutating()).toBe(0))
    expect(appStore.get(currentMangaChapterAtom)).toMatchObject({ chapterId: "c1" })
})

test("updates progress automatically at the end of each chapter, but not until the last page has loaded", async () => {
    appStore.set(serverStatusAtom, { settings: { manga: { mangaAutoUpdateProgress: true } } })
    await openReader()
    goToEnd()
    fireEvent.load(screen.getByAltText("Page 4"))
    expect(await screen.findByRole("button", { name: /^Update progress/ })).toHaveProperty("disabled", false)
    const getUpdates = () => server.events.filter((event) => event.startsWith(PROGRESS))
    expect(getUpdates()).toEqual([])
    fireEvent.load(screen.getByAltText("Page 5"))
    await waitFor(() => expect(getUpdates()).toHaveLength(1))

    press("]")
    await screen.findByRole("button", { name: /^1\s*\/ 6$/ })
    goToEnd()
    expect(await screen.findByRole("button", { name: /^Update progress/ })).toHaveProperty("disabled", false)
    expect(getUpdates()).toHaveLength(1)
    fireEvent.load(screen.getByAltText("Page 5"))
    await waitFor(() => expect(getUpdates()).toEqual([2, 3].map((number) => expect.stringContaining(`:${number},`))))
})

test.each([
    ["the server was unreachable, and the browser goes online", { lacks: "server", comeBack: comeOnline }],
    [
        "the server was unreachable, and the WebSocket reconnects",
        { lacks: "server", comeBack: () => appStore.set(websocketConnectedAtom, true) },
    ],
    ["the internet was unavailable, and the browser goes online", { lacks: "internet", comeBack: comeOnline }],
    ["no retry if the server rejected the update", { lacks: undefined, comeBack: comeOnline }],
])("retries a failed progress update once, even after the reader has closed: %s", async (_, { lacks, comeBack }) => {
    appStore.set(serverStatusAtom, { settings: { manga: { mangaAutoUpdateProgress: true } } })
    await openReader()
    const { fetch } = window
    if (lacks === "server") vi.stubGlobal("fetch", () => Promise.reject(new TypeError("Failed to fetch")))
    else server.refused.add(PROGRESS)
    const isOnline = vi.spyOn(navigator, "onLine", "get").mockReturnValue(lacks !== "internet")
    goToEnd()
    fireEvent.load(screen.getByAltText("Page 5"))
    await waitFor(() => expect(server.events).toContainEqual(expect.stringMatching(/^error: /)))
    cleanup()

    const send = vi.fn(fetch)
    vi.stubGlobal("fetch", send)
    server.events = []
    server.refused.clear()
    isOnline.mockReturnValue(true)
    comeBack()
    if (lacks) await waitFor(() => expect(server.events).toContainEqual(expect.stringContaining(PROGRESS)))
    send.mockClear()
    comeOnline()
    await new Promise((resolve) => setTimeout(resolve))
    expect(send).not.toHaveBeenCalled()
})

test("marks the pages as focused when the Tab key has moved focus through the bar and back, but not when the reader opens", async () => {
    await openReader()
    const user = userEvent.setup()
    expect(document.activeElement).toBe(view())
    expect(view().dataset.tabbed).toBeUndefined()
    view().blur()
    press("PageDown")
    expect(document.activeElement).toBe(view())
    await user.tab()
    expect(document.activeElement).toBe(screen.getByRole("button", { name: "Close reader" }))
    for (let control = 1; control < 20 && document.activeElement !== view(); control++) await user.tab()
    expect(document.activeElement).toBe(view())
    expect(view().dataset.tabbed).toBe("")
})

test("opens the next chapter with U, without an update if the server's progress is already higher", async () => {
    server.replies["GET /manga/entry/7"] = { listData: { progress: 8 } }
    await openReader()
    press("u")
    await waitFor(() => expect(appStore.get(currentMangaChapterAtom)).toMatchObject({ chapterId: "c3" }))
    expect(server.events.filter((event) => event.startsWith(PROGRESS))).toEqual([])
})

test("if the source has no page sizes, selecting double pages shows an error and single pages, and the M key skips double pages", async () => {
    appStore.set(mangaReadingModeAtom, "double-page")
    server.replies[PAGES] = { ...makePages(3), pageDimensions: {} }
    const messages = () => server.events.filter((event) => event.includes("Could not get page dimensions"))
    await openReader()
    await waitFor(() => expect(messages()).toHaveLength(1))
    act(() => appStore.set(chapterReaderSettingsOpenAtom, true))
    await screen.findByRole("radio", { name: "Single Page", checked: true })
    expect(appStore.get(mangaReadingModeAtom)).toBe("double-page")

    fireEvent.click(screen.getByRole("radio", { name: "Double Page" }))
    await waitFor(() => expect(messages()).toHaveLength(2))
    await screen.findByRole("radio", { name: "Single Page", checked: true })
    act(() => appStore.set(chapterReaderSettingsOpenAtom, false))

    server.replies[PAGES] = makePages(3)
    act(() => appStore.set(currentMangaChapterAtom, { ...chapterOf(3), provider: "plus" }))
    await waitFor(() => expect(shownPages()).toEqual(["page-0", "page-1"]))
    act(() => appStore.set(currentMangaChapterAtom, chapterOf(2)))
    for (const mode of ["long-strip", "paged", "long-strip"]) {
        press("m")
        expect(appStore.get(mangaReadingModeAtom)).toBe(mode)
    }
})

test("replaces double pages with the long strip in a narrow window, and shows a message only if the window was wider before", async () => {
    const messages = () => server.events.filter((event) => event.includes("not supported on small screens"))
    const resizeTo = (width: number) =>
        act(() => {
            vi.stubGlobal("innerWidth", width)
            window.dispatchEvent(new Event("resize"))
        })
    appStore.set(mangaReadingModeAtom, "double-page")
    resizeTo(820)
    await openReader()
    expect([view(), messages()]).toEqual([null, []])
    expect(document.getElementById("page-0")?.style.width).toContain("100cqw")
    resizeTo(1180)
    await waitFor(() => expect(shownPages()).toEqual(["page-0", "page-1"]))
    resizeTo(820)
    await waitFor(() => expect(view()).toBeNull())
    expect(messages()).toHaveLength(1)
    expect(appStore.get(mangaReadingModeAtom)).toBe("double-page")
    for (const mode of ["paged", "long-strip", "paged"]) {
        press("m")
        expect(appStore.get(mangaReadingModeAtom)).toBe(mode)
    }
})

test("rejects double pages in a narrow window, and keeps showing the current mode as selected", async () => {
    vi.stubGlobal("innerWidth", 390)
    await openReader()
    act(() => appStore.set(chapterReaderSettingsOpenAtom, true))
    fireEvent.click(await screen.findByRole("radio", { name: "Double Page" }))
    expect(server.events).toContainEqual(expect.stringContaining("Double page mode is not supported on small screens."))
    const checked = screen.getAllByRole("radio", { checked: true }).map((radio) => radio.getAttribute("value"))
    expect(checked).toContain("paged")
    expect(checked).not.toContain("double-page")
})

test("finds the next chapter even if the list of chapters loads after the reader has opened", async () => {
    const page = await openReader({ reader: readerWith() })
    expect(screen.getByRole("button", { name: "Next chapter" })).toHaveProperty("disabled", true)
    page.rerender(readerWith(1, 2, 3))
    fireEvent.click(screen.getByRole("button", { name: "Next chapter" }))
    expect(appStore.get(currentMangaChapterAtom)).toMatchObject({ chapterId: "c3" })
})

test("the next chapter can be a download from another source", async () => {
    const saved = { chapterId: "p2.5", chapterNumber: "2.5" }
    appStore.set(mangaEntryDownloadDataAtom, { downloaded: { plus: [saved] } })
    await openReader()
    server.replies[PAGES] = { pages: [{ index: 0, url: "plus/7/1.png" }], isDownloaded: true }
    press("]")
    expect(appStore.get(currentMangaChapterAtom)).toEqual({ ...saved, provider: "plus", mediaId: 7 })
    await waitFor(() =>
        expect(screen.getByAltText("Page 0").getAttribute("src")).toMatch(/\/manga-downloads\/plus\/7\/1.png$/),
    )
})

test("keys don't turn pages while the settings are open", async () => {
    await openReader()
    fireEvent.click(screen.getByRole("button", { name: "Settings" }))
    await screen.findByRole("dialog", { name: "Settings" })
    press("ArrowRight")
    expect(currentPage()).toBe(0)
})

test("closes the reader and its settings with Back, and reopens the reader with Forward", async () => {
    await openReader()
    act(() => appStore.set(chapterReaderSettingsOpenAtom, true))
    await act(async () => history.back())
    await waitFor(() => expect(appStore.get(currentMangaChapterAtom)).toBeUndefined())
    await waitFor(() => expect(appStore.get(chapterReaderSettingsOpenAtom)).toBe(false))
    await act(async () => history.forward())
    await waitFor(() => expect(appStore.get(currentMangaChapterAtom)).toMatchObject({ chapterId: "c2" }))
})

test.each([
    ["Escape", () => press("Escape")],
    ["the command palette", () => closeFromPalette()],
])("closes the reader with %s", async (_, close) => {
    await openReader()
    act(() => void close())
    expect(appStore.get(currentMangaChapterAtom)).toBeUndefined()
    await waitFor(() => expect(getPalette()).toBeUndefined())
})

const getPalette = () => appStore.get(tovCommandInjectablesAtom).get("close-manga-reader")

function closeFromPalette() {
    getPalette()?.items[0]?.onSelect({ ctx: {} as TovCommandContextValue })
}

test.each([
    ["the reader closes", () => act(() => appStore.set(currentMangaChapterAtom, undefined))],
    ["the page is left", cleanup],
])("shows the current chapter on Discord until %s", async (_, leave) => {
    const discord = { enableRichPresence: true, enableMangaRichPresence: true }
    appStore.set(serverStatusAtom, { settings: { discord } })
    await openReader()
    press("]")
    leave()
    const activity = (chapter: string) => `{"mediaId":7,"title":"Reading","image":"","chapter":"${chapter}"}`
    await waitFor(() =>
        expect(server.events.filter((event) => event.includes("/discord/"))).toEqual([
            `POST /discord/presence/manga ${activity("2")}`,
            `POST /discord/presence/manga ${activity("3")}`,
            "POST /discord/presence/cancel",
        ]),
    )
})

test("doesn't show manga on Discord if only anime are enabled", async () => {
    const discord = { enableRichPresence: true, enableAnimeRichPresence: true, enableMangaRichPresence: false }
    appStore.set(serverStatusAtom, { settings: { discord } })
    await openReader()
    await waitFor(() => expect(queryClient.isMutating()).toBe(0))
    expect(server.events.filter((event) => event.includes("/discord/"))).toEqual([])
})

test("closes the settings with Escape, even while a key is being recorded", async () => {
    await openReader()
    act(() => appStore.set(chapterReaderSettingsOpenAtom, true))
    fireEvent.click(await screen.findByRole("button", { name: "Previous chapter: [" }))
    fireEvent.keyDown(document.activeElement ?? document.body, { key: "Escape" })
    expect(appStore.get(chapterReaderSettingsOpenAtom)).toBe(false)
    expect(appStore.get(mangaReaderChapterLeftKeyAtom)).toBe("[")
})

test.each(["d", "b", "u"])("a chapter key assigned by the user overrides the fixed action of %s", async (key) => {
    appStore.set(mangaReaderChapterLeftKeyAtom, key)
    await openReader()
    press(key)
    expect(appStore.get(currentMangaChapterAtom)).toMatchObject({ chapterId: "c1" })
})

test.each([
    ["the request for its pages fails", () => server.refused.add(PAGES)],
    ["it has no pages", () => Object.assign(server.replies, { [PAGES]: { pages: [] } })],
])("offers to load a chapter again if %s", async (_, fail) => {
    fail()
    await openReader({ waitsForPages: false })
    const retry = await within(await screen.findByRole("dialog")).findByRole("button", { name: "Retry" })
    server.refused.clear()
    server.replies[PAGES] = makePages(6)
    fireEvent.click(retry)
    await screen.findByAltText("Page 0")
})

test("doesn't show another manga's chapter", async () => {
    await openReader()
    act(() => appStore.set(currentMangaChapterAtom, chapterOf(2, 8)))
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
})

test("opens a manga with its last settings, and doesn't change another manga's settings", async () => {
    appStore.set(mangaPageFitAtom, "cover")
    appStore.set(mangaEntryReaderSettingsAtom, {
        7: { "tov-manga-reading-mode": "double-page" },
        8: { "tov-manga-reading-mode": "long-strip" },
    })
    await openReader()
    expect(server.events.filter((event) => event.startsWith(PAGES))).toEqual([
        expect.stringContaining('"doublePage":true'),
    ])
    press("f")
    expect(appStore.get(mangaEntryReaderSettingsAtom)).toMatchObject({
        7: { "tov-manga-reading-mode": "double-page", "tov-manga-page-fit": "larger" },
        8: { "tov-manga-reading-mode": "long-strip" },
    })

    cleanup()
    appStore.set(mangaPageFitAtom, "cover")
    expect(appStore.get(mangaEntryReaderSettingsAtom)[7]).toMatchObject({ "tov-manga-page-fit": "larger" })
})

test("a manga keeps the settings with which it was first opened", async () => {
    await openReader()
    act(() => appStore.set(currentMangaChapterAtom, undefined))
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
    appStore.set(mangaReadingModeAtom, "long-strip")
    act(() => appStore.set(currentMangaChapterAtom, chapterOf(2)))
    await waitFor(() => expect(view()).toBeTruthy())
})

test("ignores settings changed in another tab, and doesn't overwrite what that tab stores for another manga", async () => {
    await openReader()
    const storeElsewhere = (key: string, value: unknown) => {
        const newValue = JSON.stringify(value)
        localStorage.setItem(key, newValue)
        fireEvent(window, new StorageEvent("storage", { key, newValue, storageArea: localStorage }))
    }
    const location = { chapterId: "c5", provider: "dex", pageIndex: 3, updatedAt: Date.now() }
    storeElsewhere("tov-manga-reading-mode", "long-strip")
    storeElsewhere("tov-manga-entry-reader-settings", { 8: { "tov-manga-reading-mode": "long-strip" } })
    storeElsewhere("tov-manga-resume-locations", { 8: location })
    press("f")
    press("ArrowRight")
    expect(shownPages()).toEqual(["page-1"])
    expect(JSON.parse(localStorage["tov-manga-entry-reader-settings"])).toMatchObject({
        7: { "tov-manga-reading-mode": "paged" },
        8: { "tov-manga-reading-mode": "long-strip" },
    })
    expect(JSON.parse(localStorage["tov-manga-resume-locations"])).toMatchObject({ 7: { pageIndex: 1 }, 8: location })
})

test("zooms with Ctrl and the wheel or keys, and drags a zoomed page without turning it", async () => {
    await openReader()
    const zoom = () => appStore.get(mangaReaderZoomAtom)
    // Wheel events in the test environment have no modifier keys.
    const turnWheel = (ctrlKey: boolean, deltaY = -100) =>
        fireEvent(view(), Object.assign(new Event("wheel", { cancelable: true }), { deltaY, ctrlKey }))
    turnWheel(false)
    expect(zoom()).toBe(1)
    expect(turnWheel(true)).toBe(false)
    expect([zoom(), screen.getByRole("status").textContent]).toEqual([1.1, "Zoom: 110%"])
    press("+", { ctrlKey: true })
    expect(zoom()).toBe(1.2)
    turnWheel(true, -3)
    expect(zoom()).toBe(1.3)

    // If Ctrl isn't held, the same event counts as a pinch. Many small steps must add up, although the zoom is rounded
    // to 0.01.
    fireEvent.keyUp(document.body, { key: "Control" })
    for (let step = 0; step < 60; step++) turnWheel(true, -0.3)
    expect(zoom()).toBe(1.56)
    for (let step = 0; step < 60; step++) turnWheel(true, 0.3)
    expect(zoom()).toBe(1.3)

    function drag(distance: number) {
        view().getBoundingClientRect = () => new DOMRect(0, 0, 100, 100)
        fireEvent.mouseDown(view(), { clientX: 90, clientY: 50 })
        fireEvent.mouseMove(window, { clientX: 90 - distance, clientY: 50 - distance })
        fireEvent.mouseUp(window)
        fireEvent.mouseMove(window, { clientX: 0, clientY: 0 })
        fireEvent.click(view(), { clientX: 90 - distance })
    }
    drag(6)
    expect([currentPage(), view().scrollLeft, view().scrollTop]).toEqual([0, 6, 6])
    drag(3)
    expect(currentPage()).toBe(1)
    press("0", { ctrlKey: true })
    expect(zoom()).toBe(1)
    drag(6)
    expect(currentPage()).toBe(2)
    for (let step = 0; step < 9; step++) press("-", { ctrlKey: true })
    expect(zoom()).toBe(0.5)
})

test("keeps the spot under the mouse in place while zooming, even after a page turn", async () => {
    await openReader()
    const scrollBy = vi.fn()
    view().scrollBy = scrollBy
    vi.spyOn(document, "elementFromPoint").mockImplementation(() => document.querySelector(`#${shownPages()[0]}`))
    vi.spyOn(HTMLImageElement.prototype, "getBoundingClientRect").mockImplementation(function (this: HTMLElement) {
        const isShown = shownPages().includes(this.parentElement?.id ?? "")
        const size = isShown ? 100 * Number(view().style.getPropertyValue("--page-zoom")) : 0
        return new DOMRect(0, 0, size, size)
    })
    const zoomIn = () => {
        press("+", { ctrlKey: true })
        const { left, top } = scrollBy.mock.lastCall?.[0] ?? {}
        return [Math.round(left), Math.round(top)]
    }
    fireEvent.mouseMove(window, { clientX: 50, clientY: 80 })
    expect(zoomIn()).toEqual([5, 8])
    press("0", { ctrlKey: true })
    press("ArrowRight")
    expect(zoomIn()).toEqual([5, 8])
    vi.restoreAllMocks()
})
