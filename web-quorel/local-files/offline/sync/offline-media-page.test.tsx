import { act, fireEvent, screen, waitFor, within } from "@testing-library/react"
import { Provider } from "jotai"
import { beforeEach, expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { ListStatus } from "@/core/records/list-entry"
import { FakeWebSocket } from "@/core/socket/fake-websocket"
import { WebsocketContext } from "@/core/socket/socket-state"
import { appStore } from "@/core/state/app-store"
import { libraryCollectionAtom } from "@/core/state/library-collection"
import { serverStatusAtom } from "@/core/state/server-status"
import { OfflineMediaPage } from "./offline-media-page"

const server = createFakeServer()
const UPLOAD = "POST /local/anilist"
const CLEAR_FLAG = 'POST /local/updated {"updated":false}'

const media = (id: number) => ({ id, title: { userPreferred: `Title ${id}` } })
const list = (type: ListStatus, ...ids: number[]) => ({
    type,
    entries: ids.map((id) => ({ mediaId: id, media: media(id), libraryData: {} })),
})
const savedAnime = (id: number) => ({ mediaId: id, type: "anime", animeEntry: { media: media(id) } })

beforeEach(() => {
    server.replies["GET /local/track"] = [savedAnime(1), savedAnime(2)]
    server.replies["GET /local/updated"] = true
    server.replies["GET /local/storage/size"] = "8.6 MB"
    server.replies["GET /manga/collection"] = { lists: [list("CURRENT", 11)] }
    appStore.set(libraryCollectionAtom, { lists: [list("COMPLETED", 2), list("CURRENT", 4, 1, 3)] })
    appStore.set(serverStatusAtom, { user: { isSimulated: false } })
})

async function renderPage() {
    const socket = new FakeWebSocket("ws://server")
    await renderOnTestPage(
        <Provider store={appStore}>
            <WebsocketContext value={socket.asSocket()}>
                <OfflineMediaPage />
            </WebsocketContext>
        </Provider>,
    )
    await screen.findByText("Saved anime")
    return socket
}

const click = (name: string | RegExp) => fireEvent.click(screen.getByRole("button", { name }))
const section = (name: string) => within(screen.getByRole("region", { name }))
const sent = (start: string) => server.events.filter((event) => event.startsWith(start))

test.each([
    ["the notice about local changes", () => click("Upload local changes")],
    [
        "the sync dialog",
        () => {
            click("Sync now")
            click("Upload local changes to AniList")
        },
    ],
])("changes that are uploaded from %s stay marked as local until the upload succeeds", async (_, upload) => {
    await renderPage()
    await screen.findByText("You have local changes that have not been synced to AniList.")
    server.refused.add(UPLOAD)
    upload()
    await waitFor(() => expect(sent("error")).toHaveLength(1))
    expect(sent("POST")).toEqual([UPLOAD])

    server.refused.clear()
    click(/^Upload local changes/)
    await waitFor(() => expect(sent("POST")).toEqual([UPLOAD, UPLOAD, CLEAR_FLAG]))
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
    await waitFor(() => expect(sent("success")).toEqual(["success: Updated Anilist data"]))
})

test("doesn't report success if the changes are uploaded, but can't be unmarked as local", async () => {
    await renderPage()
    server.refused.add(CLEAR_FLAG.split(" {")[0] ?? "")
    fireEvent.click(await screen.findByRole("button", { name: "Upload local changes" }))
    await waitFor(() => expect(sent("error")).toHaveLength(1))
    expect(sent("POST")).toEqual([UPLOAD, CLEAR_FLAG])
    expect(sent("success")).toEqual([])
})

test("deleting local changes first clears the flag that marks them, then updates the saved copies", async () => {
    await renderPage()
    fireEvent.click(await screen.findByRole("button", { name: "Delete local changes" }))
    click("Cancel")
    click("Delete local changes")
    expect(sent("POST")).toEqual([])
    click("Delete")
    await waitFor(() => expect(sent("POST")).toEqual([CLEAR_FLAG, "POST /local/local"]))
})

test("saves anime and manga in one request, and keeps them selected if the request fails", async () => {
    await renderPage()
    await screen.findByText("You have not saved 2 anime and 1 manga that you're currently watching and reading.")
    click("Select media to save")
    const all = section("Anime").getByRole("checkbox", { name: "Current" })
    fireEvent.click(section("Anime").getByRole("button", { name: "Title 3" }))
    expect(all.getAttribute("data-state")).toBe("indeterminate")
    fireEvent.click(all)
    expect(all.getAttribute("data-state")).toBe("checked")
    fireEvent.click(section("Manga").getByRole("button", { name: "Title 11" }))

    server.refused.add("POST /local/track")
    click("Save locally")
    await waitFor(() => expect(sent("error")).toHaveLength(1))
    expect(all.getAttribute("data-state")).toBe("checked")
    server.refused.clear()
    const save = screen.getByRole("button", { name: "Save locally" })
    await waitFor(() => expect(save.hasAttribute("disabled")).toBe(false))
    fireEvent.click(save)
    await waitFor(() => expect(all.getAttribute("data-state")).toBe("unchecked"))
    const { media: saved } = server.getBodies("POST /local/track").at(-1)
    expect(saved).toHaveLength(3)
    expect(saved).toEqual(
        expect.arrayContaining([
            { mediaId: 3, type: "anime" },
            { mediaId: 4, type: "anime" },
            { mediaId: 11, type: "manga" },
        ]),
    )
})

test("reports that the anime failed to load, and still lists the manga", async () => {
    appStore.set(libraryCollectionAtom, undefined)
    server.refused.add("GET /library/collection")
    await renderPage()
    click("Select media to save")
    await screen.findByText("Your anime could not be loaded")
    section("Manga").getByRole("button", { name: "Title 11" })
})

test("saved media can't be selected, and are removed only after a confirmation", async () => {
    await renderPage()
    click("Select media to save")
    const all = section("Anime").getByRole("checkbox", { name: "Completed" })
    expect([all.getAttribute("data-state"), all.hasAttribute("disabled")]).toEqual(["unchecked", true])

    const press = () => fireEvent.click(section("Anime").getByRole("button", { name: /Title 2/ }))
    press()
    click("Cancel")
    press()
    expect(sent("DELETE")).toEqual([])
    click("Confirm")
    await waitFor(() => expect(sent("DELETE")).toEqual(['DELETE /local/track {"mediaId":2,"type":"anime"}']))
})

test("marks only media that the server still has to sync", async () => {
    const socket = await renderPage()
    const push = (type: string, payload: unknown) => act(async () => socket.push({ type, payload }))
    await push("sync-local-queue-state", { animeTasks: { 2: {} }, mangaTasks: { 1: {} } })
    expect(screen.getByText("Syncing").closest("[data-media-id]")?.getAttribute("data-media-id")).toBe("2")
    await push("sync-local-finished", null)
    expect(screen.queryByText("Syncing")).toBeNull()
})

test("reads the progress of a saved anime from either format of its list entry", async () => {
    const [first, second] = [savedAnime(1), savedAnime(2)]
    server.replies["GET /local/track"] = [
        { ...first, animeEntry: { ...first?.animeEntry, progress: 3 } },
        { ...second, animeEntry: { ...second?.animeEntry, listData: { progress: 4 } } },
    ]
    await renderPage()
    const cards = [...document.querySelectorAll<HTMLElement>("[data-list-data]")]
    expect(cards.map(({ dataset }) => JSON.parse(dataset.listData ?? "").progress)).toEqual([3, 4])
})

test("offers nothing to save without an AniList account", async () => {
    appStore.set(serverStatusAtom, { user: { isSimulated: true } })
    await renderOnTestPage(
        <Provider store={appStore}>
            <OfflineMediaPage />
        </Provider>,
    )
    await screen.findByText("Not authenticated")
    expect(screen.queryByRole("button")).toBeNull()
})
