import { screen, waitFor, within } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { Provider } from "jotai"
import { afterEach, beforeEach, expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { MangaMedia } from "@/core/records/manga"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { MangaEntryPage } from "./manga-entry-page"

const server = createFakeServer()
const CUSTOM_ID = 2 ** 31 + 5

beforeEach(() => appStore.set(serverStatusAtom, {}))
afterEach(() => appStore.set(serverStatusAtom, undefined))

async function openPage(media: MangaMedia, search = `id=${media.id}`) {
    Object.assign(server.replies, {
        [`GET /manga/entry/${media.id}`]: { mediaId: media.id, media },
        [`GET /manga/entry/${media.id}/details`]: { genres: ["Mystery"] },
        "POST /manga/download-data": {},
        "GET /extensions/list/manga-provider": [{ id: "dex", name: "Dex" }],
        "GET /manga/source-refresh": null,
        "POST /manga/chapters": { chapters: [{ id: "c1", chapter: "1", title: "Night 1", provider: "dex" }] },
    })
    return renderOnTestPage(
        <Provider store={appStore}>
            <MangaEntryPage />
        </Provider>,
        `/manga/entry?${search}`,
    )
}

test("shows the details and chapters of a manga that isn't in the user's lists", async () => {
    await openPage({ id: 7, title: { userPreferred: "Saltbridge" } })
    await screen.findByText("Night 1")
    await screen.findByText("Mystery")
    expect(screen.getByRole("button", { name: "Start reading" })).toHaveProperty("disabled", false)
    expect(document.title).toBe("Saltbridge | Tovarin")
})

test.each<[MangaMedia, string[]]>([
    [{ id: 7 }, ["Open on AniList"]],
    [{ id: 7, idMal: 9 }, ["Open on AniList", "Open on MAL"]],
    [{ id: CUSTOM_ID, siteUrl: "ext_custom_source_shelf|END|https://shelf.example/7" }, ["Open in website", "Copy ID"]],
    [{ id: CUSTOM_ID, siteUrl: "ext_custom_source_shelf|END|javascript:alert(1)" }, ["Copy ID"]],
])("shows the actions available for %j in the menu", async (media, items) => {
    await openPage(media)
    await userEvent.click(await screen.findByRole("button", { name: "More actions" }))
    const menu = within(await screen.findByRole("menu"))
    expect(menu.getAllByRole("menuitem").map(({ textContent }) => textContent?.trim())).toEqual(items)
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
