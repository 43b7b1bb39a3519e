import { act, screen, waitFor, within } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { Provider } from "jotai"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { EntryListData } from "@/core/records/list-entry"
import type { MangaMedia } from "@/core/records/manga"
import { FakeWebSocket } from "@/core/socket/fake-websocket"
import { WebsocketContext } from "@/core/socket/socket-state"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { MangaEntryPage } from "./manga-entry-page"

const server = createFakeServer()
const CUSTOM_ID = 2 ** 31 + 5

let socket: FakeWebSocket

beforeEach(() => {
    appStore.set(serverStatusAtom, {})
    socket = new FakeWebSocket("ws://server")
    socket.accept()
})
afterEach(() => appStore.set(serverStatusAtom, undefined))

const titled = (id: number, title: string) => ({ id, title: { userPreferred: title } })

async function openPage(media: MangaMedia, search = `id=${media.id}`, listData?: EntryListData) {
    Object.assign(server.replies, {
        [`GET /manga/entry/${media.id}`]: { mediaId: media.id, media, listData },
        [`GET /manga/entry/${media.id}/details`]: {
            genres: ["Mystery"],
            characters: { edges: [{ role: "MAIN", node: { id: 1, name: { full: "Ines" } } }] },
            relations: {
                edges: [
                    { relationType: "ADAPTATION", node: { ...titled(11, "The Ferry"), type: "ANIME", format: "TV" } },
                ],
            },
            recommendations: { edges: [{ node: { mediaRecommendation: titled(12, "Skythread") } }] },
        },
        "POST /manga/download-data": {},
        "GET /extensions/list/manga-provider": [{ id: "dex", name: "Dex" }],
        "GET /manga/source-refresh": null,
        "POST /manga/chapters": {
            chapters: ["1", "2"].map((chapter) => ({
                id: `c${chapter}`,
                chapter,
                title: `Night ${chapter}`,
                provider: "dex",
            })),
        },
        "POST /manga/pages": { pages: [{ index: 0, url: "https://a.example/0.png" }] },
    })
    return renderOnTestPage(
        <Provider store={appStore}>
            <WebsocketContext value={socket.asSocket()}>
                <MangaEntryPage />
            </WebsocketContext>
        </Provider>,
        `/manga/entry?${search}`,
    )
}

test("shows the details and chapters of a manga that isn't in the user's lists", async () => {
    await openPage({ id: 7, title: { userPreferred: "Saltbridge" } })
    await screen.findByText("Night 1")
    for (const detail of ["Mystery", "Ines"]) await screen.findByText(detail)
    expect(screen.getByRole("button", { name: "Start reading" })).toHaveProperty("disabled", false)
    const links = [...document.querySelectorAll("a")].map((link) => link.getAttribute("href"))
    expect(links).toEqual(expect.arrayContaining(["/entry?id=11", "/manga/entry?id=12"]))
    screen.getByRole("button", { name: "Open on AniList" })
    expect(document.title).toBe("Saltbridge | Tovarin")
})

test("the header shows the user's progress, the score and whether the manga is saved for offline use", async () => {
    server.replies["GET /local/track/7/manga"] = true
    const coverImage = { extraLarge: "https://a.example/cover.png" }
    await openPage({ id: 7, chapters: 9, meanScore: 84, coverImage }, "id=7", { status: "CURRENT", progress: 3 })
    await screen.findByText("8.4")
    expect(document.body.textContent).toContain("3/9")
    expect(document.querySelector("[data-media-page-header-banner] img")?.getAttribute("src")).toContain("cover.png")
    await screen.findByRole("button", { name: "Remove offline data" })
})

test("plugins can add buttons to the page and items to its menu", async () => {
    await openPage({ id: 7 })
    const add = async (place: string, payload: object) => {
        await waitFor(() => expect(JSON.stringify(socket.sent)).toContain(`action:manga-page-${place}:render`))
        const event = { type: `action:manga-page-${place}:updated`, extensionId: "a", payload }
        await act(async () => socket.push({ type: "plugin", payload: event }))
    }
    await add("buttons", { buttons: [{ id: "1", label: "Rate" }] })
    await screen.findByRole("button", { name: "Rate" })
    await userEvent.click(screen.getByRole("button", { name: "More actions" }))
    await add("dropdown-items", { items: [{ id: "2", label: "Compare" }] })
    await screen.findByRole("menuitem", { name: "Compare" })
})

test("opens a chapter in the reader, then the next one, and closes the reader", async () => {
    await openPage({ id: 7 })
    const press = async (name: string) => userEvent.click(await screen.findByRole("button", { name }))
    await press("Start reading")
    await screen.findByAltText("Page 0")
    await press("Next chapter")
    await waitFor(() =>
        expect(server.events).toContainEqual(expect.stringMatching(/^POST \/manga\/pages .*"chapterId":"c2"/)),
    )
    await press("Close reader")
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
})

const ANILIST = "https://anilist.co/manga/7"

test.each<[MangaMedia, { [item: string]: string }]>([
    [{ id: 7 }, { "Open on AniList": ANILIST }],
    [
        { id: 7, idMal: 9 },
        { "Open on AniList": ANILIST, "Open on MAL": "https://myanimelist.net/manga/9" },
    ],
    [
        { id: CUSTOM_ID, siteUrl: "ext_custom_source_shelf|END|https://shelf.example/7" },
        { "Open in website": "https://shelf.example/7", "Copy ID": String(CUSTOM_ID) },
    ],
    [{ id: CUSTOM_ID, siteUrl: "ext_custom_source_shelf|END|javascript:alert(1)" }, { "Copy ID": String(CUSTOM_ID) }],
])("the menu for %j opens or copies %j", async (media, items) => {
    vi.stubGlobal("isSecureContext", true)
    const opened = vi.spyOn(window, "open").mockReturnValue(null)
    const copied = vi.spyOn(navigator.clipboard, "writeText").mockResolvedValue()
    await openPage(media)
    const openMenu = async () => {
        await userEvent.click(await screen.findByRole("button", { name: "More actions" }))
        return within(await screen.findByRole("menu")).getAllByRole("menuitem")
    }
    const names = (await openMenu()).map(({ textContent }) => textContent?.trim())
    expect(names).toEqual(Object.keys(items))
    await userEvent.keyboard("{Escape}")
    for (const index of names.keys()) await userEvent.click((await openMenu())[index] as HTMLElement)
    expect([...opened.mock.calls, ...copied.mock.calls].map(([text]) => text)).toEqual(Object.values(items))
})

test.each(["id=99", "x=1"])(
    'if no manga is found for "?%s", redirects to the home screen without adding a history entry',
    async (search) => {
        server.replies["GET /manga/entry/99"] = null
        const { history } = await openPage({ id: 7 }, search)
        await waitFor(() => expect(history.location.pathname).toBe("/"))
        expect(history.length).toBe(1)
    },
)
