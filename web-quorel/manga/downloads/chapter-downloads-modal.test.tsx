import { act, fireEvent, screen, waitFor, within } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { appStore } from "@/core/state/app-store"
import { mangaCollectionAtom } from "@/core/state/manga-collection"
import { ChapterDownloadsModal } from "./chapter-downloads-modal"
import { chapterDownloadsModalOpenAtom } from "./chapter-downloads-modal-state"

const server = createFakeServer()
const QUEUE = "GET /manga/download-queue"
const DOWNLOADS = "GET /manga/downloads"

const chapter = (status: string, number = 1) => ({
    mediaId: 1,
    provider: "harbour",
    chapterId: `c${number}`,
    chapterNumber: `${number}`,
    status,
})

beforeEach(() => {
    server.replies[QUEUE] = []
    server.replies[DOWNLOADS] = []
    appStore.set(chapterDownloadsModalOpenAtom, true)
})
afterEach(() => {
    appStore.set(chapterDownloadsModalOpenAtom, false)
    appStore.set(mangaCollectionAtom, undefined)
})

async function open() {
    const page = await renderOnTestPage(<ChapterDownloadsModal />, "/manga")
    await waitFor(() => expect(server.events).toEqual(expect.arrayContaining([QUEUE, DOWNLOADS])))
    return page
}
const buttons = () =>
    screen.getAllByRole("button").map((button) => button.textContent || button.getAttribute("aria-label"))

test.each([
    [[], []],
    [["not_started"], ["Clear all", "Start"]],
    [["errored"], ["Reset errored chapters", "Clear all"]],
    [["paused"], ["Clear all"]],
    [
        ["not_started", "downloading", "errored"],
        ["Reset errored chapters", "Stop"],
    ],
])("for queued chapters in the states %j, shows the buttons %j", async (states, actions) => {
    server.replies[QUEUE] = states.map(chapter)
    await open()
    await waitFor(() => expect(buttons()).toEqual([...actions, "Close"]))
})

test.each([
    ["Start", "not_started", "POST /manga/download-queue/start", "info: Downloading chapters"],
    ["Stop", "downloading", "POST /manga/download-queue/stop", "success: Download queue stopped"],
    ["Clear all", "paused", "DELETE /manga/download-queue", "success: Download queue cleared"],
    [
        "Reset errored chapters",
        "errored",
        "POST /manga/download-queue/reset-errored",
        "success: Reset errored chapters",
    ],
])(
    "%j sends its request for a queue with a chapter in the state %j, then shows the new state",
    async (button, status, request, message) => {
        server.replies[QUEUE] = [chapter(status)]
        await open()
        server.replies[QUEUE] = []
        await userEvent.click(await screen.findByRole("button", { name: button }))
        await screen.findByText("Nothing in the queue")
        await waitFor(() => expect(server.events.slice(2)).toEqual([request, QUEUE, message]))
    },
)

test("shows the state of queued chapters, and closes the dialog when a link to their manga is followed", async () => {
    // Simulate the list's height, because the test environment has no layout.
    vi.spyOn(HTMLElement.prototype, "clientHeight", "get").mockReturnValue(224)
    server.replies[QUEUE] = [chapter("errored", 7), { ...chapter("downloading", 8), mediaId: 2 }]
    const { history } = await open()
    await screen.findByText("Chapter 7")
    const [errored, downloading] = screen.getAllByRole("listitem").map((item) => within(item))
    errored?.getByText("Errored")
    downloading?.getByRole("progressbar", { name: "Downloading" })
    expect(screen.queryByRole("link")).toBeNull()

    const media = { id: 1, title: { userPreferred: "Skythread" } }
    act(() => appStore.set(mangaCollectionAtom, { lists: [{ entries: [{ mediaId: 1, media }] }] }))
    await userEvent.click(screen.getByRole("link", { name: "Skythread" }))
    expect(history.location.href).toBe("/manga/entry?id=1")
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
})

test("shows the following chapters of a long queue while the user scrolls", async () => {
    vi.spyOn(HTMLElement.prototype, "clientHeight", "get").mockReturnValue(224)
    vi.spyOn(HTMLElement.prototype, "offsetHeight", "get").mockReturnValue(46)
    server.replies[QUEUE] = Array.from({ length: 100 }, (_, index) => chapter("not_started", index + 1))
    await open()
    await screen.findByText("Chapter 1")
    const viewport = document.querySelector(
        "[data-chapter-download-queue-scroll-area] [data-radix-scroll-area-viewport]",
    )
    fireEvent.scroll(viewport as Element, { target: { scrollTop: 2300 } })
    await screen.findByText("Chapter 51")
    expect(screen.queryByText("Chapter 1")).toBeNull()
    // Otherwise, the timer that detects the end of the scrolling could fire after all tests have ended.
    await waitFor(() => expect(document.documentElement.hasAttribute("data-page-scrolling")).toBe(false))
})

test("lists manga with the most downloaded chapters first, even if the queue can't be loaded", async () => {
    server.replies[QUEUE] = Response.json({ error: "No" }, { status: 400 })
    const downloaded = (mediaId: number, ...counts: number[]) => ({
        mediaId,
        downloadData: Object.fromEntries(counts.map((count, provider) => [provider, Array(count).fill({})])),
    })
    const inLists = { ...downloaded(6, 5), media: { id: 6, title: { userPreferred: "Skythread" } } }
    server.replies[DOWNLOADS] = [downloaded(9, 1), downloaded(5, 2, 2), downloaded(3, 1), downloaded(4, 3), inLists]
    await open()
    const links = await screen.findAllByRole("link")
    expect(links.map(({ parentElement }) => parentElement?.textContent?.split(" -")[0])).toEqual([
        "Media 5 4 chapters",
        "Media 4 3 chapters",
        "Media 3 1 chapters",
        "Media 9 1 chapters",
        "5 chaptersSkythread",
    ])
    const addresses = links.map((link) => link.getAttribute("href"))
    expect(addresses).toEqual([5, 4, 3, 9, 6].map((id) => `/manga/entry?id=${id}`))
    const dialog = within(screen.getByRole("dialog"))
    await dialog.findByText("Could not fetch the download queue")
    expect(dialog.getAllByRole("link")).toHaveLength(5)
    await userEvent.click(dialog.getByRole("button", { name: "Close" }))
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
})
