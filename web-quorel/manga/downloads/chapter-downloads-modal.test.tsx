import { act, screen, waitFor, within } from "@testing-library/react"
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

test("shows the new state after the queue is started", async () => {
    server.replies[QUEUE] = [chapter("not_started")]
    await open()
    server.replies[QUEUE] = [chapter("downloading")]
    await userEvent.click(await screen.findByRole("button", { name: "Start" }))
    await screen.findByRole("button", { name: "Stop" })
    await waitFor(() =>
        expect(server.events.slice(2)).toEqual([
            "POST /manga/download-queue/start",
            QUEUE,
            "info: Downloading chapters",
        ]),
    )
})

test("links a queued chapter to its manga once the title is known, and closes the dialog when the link is followed", async () => {
    // Simulate the list's height, because the test environment has no layout.
    vi.spyOn(HTMLElement.prototype, "clientHeight", "get").mockReturnValue(224)
    server.replies[QUEUE] = [chapter("errored", 7)]
    const { history } = await open()
    await screen.findByText("Chapter 7")
    expect(screen.queryByRole("link")).toBeNull()

    const media = { id: 1, title: { userPreferred: "Skythread" } }
    act(() => appStore.set(mangaCollectionAtom, { lists: [{ entries: [{ mediaId: 1, media }] }] }))
    await userEvent.click(screen.getByRole("link", { name: "Skythread" }))
    expect(history.location.href).toBe("/manga/entry?id=1")
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
})

test("lists manga with the most downloaded chapters first, even if the queue can't be loaded", async () => {
    server.replies[QUEUE] = Response.json({ error: "No" }, { status: 400 })
    const downloaded = (mediaId: number, ...counts: number[]) => ({
        mediaId,
        downloadData: Object.fromEntries(counts.map((count, provider) => [provider, Array(count).fill({})])),
    })
    server.replies[DOWNLOADS] = [downloaded(9, 1), downloaded(5, 2, 2), downloaded(3, 1), downloaded(4, 3)]
    await open()
    const links = await screen.findAllByRole("link")
    expect(links.map(({ parentElement }) => parentElement?.textContent?.split(" -")[0])).toEqual([
        "Media 5 4 chapters",
        "Media 4 3 chapters",
        "Media 3 1 chapters",
        "Media 9 1 chapters",
    ])
    const dialog = within(screen.getByRole("dialog"))
    await dialog.findByText("Could not fetch the download queue")
    expect(dialog.getAllByRole("link")).toHaveLength(4)
})
