import { screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { Provider } from "jotai"
import type { ComponentType } from "react"
import { afterEach, beforeEach, expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { currentMangaChapterAtom } from "@/manga/reader/current-chapter"
import { OfflineAnimeEntryPage } from "./offline-anime-entry-page"
import { OfflineMangaEntryPage } from "./offline-manga-entry-page"

const server = createFakeServer()

beforeEach(() => appStore.set(serverStatusAtom, { isOffline: true }))
afterEach(() => {
    appStore.set(serverStatusAtom, undefined)
    appStore.set(currentMangaChapterAtom, undefined)
})

const openPage = (Page: ComponentType, address: string) =>
    renderOnTestPage(
        <Provider store={appStore}>
            <Page />
        </Provider>,
        address,
    )

test.each([
    ["anime", OfflineAnimeEntryPage, ""],
    ["anime", OfflineAnimeEntryPage, "?id=99"],
    ["manga", OfflineMangaEntryPage, ""],
    ["manga", OfflineMangaEntryPage, "?id=99"],
])("replaces the page with the offline library if the %s doesn't exist", async (type, Page, search) => {
    Object.assign(server.replies, { "GET /library/anime-entry/99": null, "GET /manga/entry/99": null })
    const { history } = await openPage(Page, `/offline/entry/${type}${search}`)
    await waitFor(() => expect(history.location.pathname).toBe("/offline"))
    expect(history.length).toBe(1)
})

function chapter(provider: string, number: string) {
    return { id: `${provider}-${number}`, chapter: number, title: `${provider} ${number}`, provider }
}

async function openManga(progress: number | undefined) {
    Object.assign(server.replies, {
        "GET /manga/entry/7": { mediaId: 7, media: { id: 7 }, listData: { progress } },
        "POST /manga/download-data": {},
        "GET /manga/downloaded-chapters/7": [
            { provider: "dex", chapters: [chapter("dex", "12"), chapter("dex", "12.5"), chapter("dex", "13")] },
            { provider: "shelf", chapters: null },
        ],
    })
    await openPage(OfflineMangaEntryPage, "/offline/entry/manga?id=7")
    return screen.findByRole("checkbox", { name: "Show unread" })
}

const shownChapters = () => screen.queryAllByText(/^dex [\d.]+$/).map(({ textContent }) => textContent)

test.each([
    [12, true, ["dex 13"]],
    [13, false, ["dex 12", "dex 12.5", "dex 13"]],
    [undefined, true, ["dex 12", "dex 12.5", "dex 13"]],
])("with a progress of %s, shows only unread chapters at first, if there are any", async (progress, isOn, chapters) => {
    const toggle = await openManga(progress)
    expect(toggle.getAttribute("aria-checked")).toBe(String(isOn))
    expect(shownChapters()).toEqual(chapters)
})

test("opens chapters that have already been read", async () => {
    await userEvent.click(await openManga(12))
    expect(shownChapters()).toHaveLength(3)
    await userEvent.click(screen.getAllByRole("button", { name: "Read" })[1] as HTMLElement)
    expect(appStore.get(currentMangaChapterAtom)).toEqual({
        chapterId: "dex-12.5",
        chapterNumber: "12.5",
        provider: "dex",
        mediaId: 7,
    })
})
