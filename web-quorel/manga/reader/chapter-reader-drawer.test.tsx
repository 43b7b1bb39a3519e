import { act, cleanup, fireEvent, screen, waitFor, within } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { Provider } from "jotai"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { PageContainer } from "@/core/records/manga"
import { websocketConnectedAtom } from "@/core/socket/socket-state"
import { appStore } from "@/core/state/app-store"
import { serverAuthTokenAtom } from "@/core/state/server-auth-token"
import { serverStatusAtom } from "@/core/state/server-status"
import { ChapterReaderDrawer } from "./chapter-reader-drawer"
import { currentMangaChapterAtom } from "./current-chapter"
import { mangaReaderChapterLeftKeyAtom } from "./reader-keys"
import {
    mangaEntryReaderSettingsAtom,
    mangaPageFitAtom,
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
    // An open reader would keep the settings that follow as its manga's own.
    cleanup()
    appStore.set(currentMangaChapterAtom, undefined)
    appStore.set(serverStatusAtom, undefined)
    appStore.set(mangaResumeLocationsAtom, {})
    appStore.set(mangaEntryReaderSettingsAtom, {})
    appStore.set(mangaReadingDirectionAtom, "ltr")
    appStore.set(mangaPageFitAtom, undefined)
    appStore.set(mangaReaderBarHiddenAtom, false)
    appStore.set(mangaReaderZoomAtom, 1)
    appStore.set(sourcesWithoutPageSizesAtom, [])
})

async function openReader({ waitsForPages = true } = {}) {
    const chapters = [1, 2, 3].map((number) => ({ id: `c${number}`, chapter: String(number), provider: "dex" }))
    await renderOnTestPage(
        <Provider store={appStore}>
            <ChapterReaderDrawer
                entry={{ mediaId: 7, media: { id: 7, chapters: 9 }, listData: { progress: 1 } }}
                chapterContainer={{ mediaId: 7, provider: "dex", chapters }}
                chapterIdToNumbersMap={new Map([1, 2, 3].map((number) => [`c${number}`, number]))}
            />
        </Provider>,
    )
    if (waitsForPages) await screen.findByAltText("Page 0")
}

const press = (key: string, more = {}) => fireEvent.keyDown(document.body, { key, ...more })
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

test("keys and clicks turn the pages in the reading direction, and never beyond the chapter", async () => {
    await openReader()
    press("ArrowLeft")
    expect(currentPage()).toBe(0)
    press("ArrowRight")
    clickAt(60)
    expect(shownPages()).toEqual(["page-2"])
    clickAt(40)
    expect(currentPage()).toBe(1)
    act(() => appStore.set(mangaReadingDirectionAtom, "rtl"))
    press("ArrowLeft")
    clickAt(10)
    expect(currentPage()).toBe(3)
    clickAt(50)
    expect([currentPage(), appStore.get(mangaReaderBarHiddenAtom)]).toEqual([3, true])
})

test("pages are paired, and an offset moves the pairs without leaving the page", async () => {
    appStore.set(mangaReadingModeAtom, "double-page")
    await openReader()
    press("ArrowRight")
    expect(shownPages()).toEqual(["page-2", "page-3"])
    press("ArrowRight", { shiftKey: true })
    expect(shownPages()).toEqual(["page-1", "page-2"])
    expect(screen.getByRole("status").textContent).toBe("Double Page Offset: 1")
    press("ArrowLeft", { shiftKey: true })
    expect(shownPages()).toEqual(["page-2", "page-3"])
})

test("a chapter opens where the user stopped, and that page loads before the others", async () => {
    appStore.set(mangaResumeLocationsAtom, {
        7: { chapterId: "c2", provider: "dex", pageIndex: 40, updatedAt: Date.now() },
    })
    await openReader()
    const requested = () =>
        [...document.querySelectorAll<HTMLImageElement>("[id^='page-'] img[src]")].map(({ alt }) => alt)
    // The chapter has become shorter since.
    expect(requested()).toEqual(["Page 5"])
    fireEvent.load(screen.getByAltText("Page 5"))
    await waitFor(() => expect(requested()).toHaveLength(6))
    expect(appStore.get(mangaResumeLocationsAtom)[7]).toMatchObject({ pageIndex: 5 })
})

test("on a server with a password, another reading mode leaves the pages' addresses as they are", async () => {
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
    appStore.set(serverAuthTokenAtom, undefined)
})

test("at the chapter's end, the progress is updated on the way to the next one", async () => {
    await openReader()
    expect(screen.queryByRole("button", { name: /^Update progress/ })).toBeNull()
    for (let page = 1; page < 6; page++) press("ArrowRight")
    fireEvent.click(await screen.findByRole("button", { name: "Update progress (2 / 9)" }))
    await waitFor(() => expect(appStore.get(currentMangaChapterAtom)).toMatchObject({ chapterId: "c3" }))
    expect(server.events.find((event) => event.startsWith(PROGRESS))).toContain('"chapterNumber":2')
    await waitFor(() => expect(currentPage()).toBe(0))
})

test("by itself, the progress waits for the last page's picture", async () => {
    appStore.set(serverStatusAtom, { settings: { manga: { mangaAutoUpdateProgress: true } } })
    await openReader()
    for (let page = 1; page < 6; page++) press("ArrowRight")
    fireEvent.load(screen.getByAltText("Page 4"))
    expect(await screen.findByRole("button", { name: /^Update progress/ })).toHaveProperty("disabled", false)
    const getUpdates = () => server.events.filter((event) => event.startsWith(PROGRESS))
    expect(getUpdates()).toEqual([])
    fireEvent.load(screen.getByAltText("Page 5"))
    await waitFor(() => expect(getUpdates()).toHaveLength(1))
})

const comeOnline = () => fireEvent(window, new Event("online"))

test.each([
    ["when the browser is online", { lacks: "server", comeBack: comeOnline }],
    [
        "when the socket has connected anew",
        { lacks: "server", comeBack: () => appStore.set(websocketConnectedAtom, true) },
    ],
    ["when the server reaches the list again", { lacks: "internet", comeBack: comeOnline }],
    ["but not if the server has refused it", { lacks: undefined, comeBack: comeOnline }],
])(
    "a chapter read to its end in vain is reported again, once, with the reader closed by then: %s",
    async (_, { lacks, comeBack }) => {
        appStore.set(serverStatusAtom, { settings: { manga: { mangaAutoUpdateProgress: true } } })
        await openReader()
        const { fetch } = window
        if (lacks === "server") vi.stubGlobal("fetch", () => Promise.reject(new TypeError("Failed to fetch")))
        else server.refused.add(PROGRESS)
        const isOnline = vi.spyOn(navigator, "onLine", "get").mockReturnValue(lacks !== "internet")
        for (let page = 1; page < 6; page++) press("ArrowRight")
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
        appStore.set(websocketConnectedAtom, false)
    },
)

test("Tab leads from the pages through the bar and back, and only then the pages' focus shows", async () => {
    await openReader()
    const user = userEvent.setup()
    expect(document.activeElement).toBe(view())
    expect(view().dataset.tabbed).toBeUndefined()
    await user.tab()
    expect(document.activeElement).toBe(screen.getByRole("button", { name: "Close reader" }))
    for (let control = 1; control < 20 && document.activeElement !== view(); control++) await user.tab()
    expect(document.activeElement).toBe(view())
    expect(view().dataset.tabbed).toBe("")
})

test("U also leads to the next chapter when another device has read further, and tells the server nothing", async () => {
    server.replies["GET /manga/entry/7"] = { listData: { progress: 8 } }
    await openReader()
    press("u")
    await waitFor(() => expect(appStore.get(currentMangaChapterAtom)).toMatchObject({ chapterId: "c3" }))
    expect(server.events.filter((event) => event.startsWith(PROGRESS))).toEqual([])
})

test("a source without its pages' sizes shows single pages, and the key passes pairs by; asked again, it is told again", async () => {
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
    for (const mode of ["long-strip", "paged", "long-strip"]) {
        press("m")
        expect(appStore.get(mangaReadingModeAtom)).toBe(mode)
    }
})

test("while the window is narrow, pairs of pages are a strip, which says so once", async () => {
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

test("a narrow window refuses pairs of pages, and the settings go on showing the mode that is left", async () => {
    vi.stubGlobal("innerWidth", 390)
    await openReader()
    act(() => appStore.set(chapterReaderSettingsOpenAtom, true))
    fireEvent.click(await screen.findByRole("radio", { name: "Double Page" }))
    expect(server.events).toContainEqual(expect.stringContaining("Double page mode is not supported on small screens."))
    const checked = screen.getAllByRole("radio", { checked: true }).map((radio) => radio.getAttribute("value"))
    expect(checked).toContain("paged")
    expect(checked).not.toContain("double-page")
    act(() => appStore.set(chapterReaderSettingsOpenAtom, false))
})

test("Back closes the reader and its settings, and Forward opens it again", async () => {
    await openReader()
    act(() => appStore.set(chapterReaderSettingsOpenAtom, true))
    await act(async () => history.back())
    await waitFor(() => expect(appStore.get(currentMangaChapterAtom)).toBeUndefined())
    await waitFor(() => expect(appStore.get(chapterReaderSettingsOpenAtom)).toBe(false))
    await act(async () => history.forward())
    await waitFor(() => expect(appStore.get(currentMangaChapterAtom)).toMatchObject({ chapterId: "c2" }))
})

test("Discord shows what is being read until the page is left", async () => {
    const discord = { enableRichPresence: true, enableMangaRichPresence: true }
    appStore.set(serverStatusAtom, { settings: { discord } })
    await openReader()
    cleanup()
    const activity = '{"mediaId":7,"title":"Reading","image":"","chapter":"2"}'
    await waitFor(() =>
        expect(server.events.filter((event) => event.includes("/discord/"))).toEqual([
            `POST /discord/presence/manga ${activity}`,
            "POST /discord/presence/cancel",
        ]),
    )
})

test("Escape closes the settings, also where a key is recorded", async () => {
    await openReader()
    act(() => appStore.set(chapterReaderSettingsOpenAtom, true))
    fireEvent.click(await screen.findByRole("button", { name: "Previous chapter: [" }))
    fireEvent.keyDown(document.activeElement ?? document.body, { key: "Escape" })
    expect(appStore.get(chapterReaderSettingsOpenAtom)).toBe(false)
    expect(appStore.get(mangaReaderChapterLeftKeyAtom)).toBe("[")
})

test.each(["d", "b", "u"])(
    "%s, recorded for another chapter, leads there also when the reader opens anew",
    async (key) => {
        appStore.set(mangaReaderChapterLeftKeyAtom, key)
        await openReader()
        press(key)
        expect(appStore.get(currentMangaChapterAtom)).toMatchObject({ chapterId: "c1" })
        appStore.set(mangaReaderChapterLeftKeyAtom, "[")
    },
)

test("a failure can be repeated, and another manga's chapter isn't shown here", async () => {
    server.refused.add(PAGES)
    await openReader({ waitsForPages: false })
    const retry = await within(await screen.findByRole("dialog")).findByRole("button", { name: "Retry" })
    server.refused.clear()
    fireEvent.click(retry)
    await screen.findByAltText("Page 0")
    act(() => appStore.set(currentMangaChapterAtom, chapterOf(2, 8)))
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
})

test("a manga opens as it was last read, and another one's settings stay its own", async () => {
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
})

test("another tab's manga neither changes how this one is read nor loses what is kept of it", async () => {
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

test("Ctrl zooms with wheel and keys; an enlarged page is dragged without being turned", async () => {
    await openReader()
    const zoom = () => appStore.get(mangaReaderZoomAtom)
    // The test page's own wheel events know no modifiers.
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

    // Without the key, the same event is a pinch, in steps too small for the zoom's two decimals.
    fireEvent.keyUp(document.body, { key: "Control" })
    for (let step = 0; step < 60; step++) turnWheel(true, -0.3)
    expect(zoom()).toBe(1.56)
    for (let step = 0; step < 60; step++) turnWheel(true, 0.3)
    expect(zoom()).toBe(1.3)

    function drag(distance: number) {
        view().getBoundingClientRect = () => new DOMRect(0, 0, 100, 100)
        fireEvent.mouseDown(view(), { clientX: 90, clientY: 50 })
        fireEvent.mouseMove(window, { clientX: 90 - distance, clientY: 50 })
        fireEvent.mouseUp(window)
        fireEvent.click(view(), { clientX: 90 - distance })
    }
    drag(6)
    expect(currentPage()).toBe(0)
    drag(3)
    expect(currentPage()).toBe(1)
    press("0", { ctrlKey: true })
    expect(zoom()).toBe(1)
})

test("what lies under the mouse stays there while zooming, also after the page has been turned", async () => {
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
