import { screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { Provider } from "jotai"
import { afterEach, beforeEach, expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { appStore } from "@/core/state/app-store"
import { mangaEntryProviderAtom } from "../../preferences/manga-preferences"
import { MangaManualMatchPanel } from "./manga-manual-match-panel"

const MAPPING = "POST /manga/get-mapping"
const PREVIEW = "POST /manga/manual-mapping/preview"
const SAVING = "POST /manga/manual-mapping"

const server = createFakeServer()
const user = userEvent.setup()
const press = async (name: string) => user.click(await screen.findByRole("button", { name }))
const saved = () => server.events.filter((event) => event.startsWith(`${SAVING} `))

beforeEach(() => appStore.set(mangaEntryProviderAtom, { 7: "dex" }))
afterEach(() => appStore.set(mangaEntryProviderAtom, {}))

async function searchAndChoose(preview: object) {
    server.replies = {
        "GET /extensions/list/manga-provider": [{ id: "dex", name: "Dex" }],
        [MAPPING]: {},
        "POST /manga/search": [
            { id: "ferry", title: "Ferry", image: "https://a.example/1.png", imageHeaders: { Referer: "a" } },
            { id: "signal", title: "Night Signal", year: 2019 },
        ],
        [PREVIEW]: preview,
    }
    await renderOnTestPage(
        <Provider store={appStore}>
            <MangaManualMatchPanel entry={{ mediaId: 7 }} />
        </Provider>,
    )
    await screen.findByRole("textbox", { name: "Title" })
    await user.keyboard("signal{Enter}")
    await press("Night Signal (2019)")
}

test("shows a preview before a match is saved, and lets the user remove the match", async () => {
    await searchAndChoose({ chapterCount: 12, latest: "11.5", languages: ["en", "es"] })
    const question = await screen.findByRole("dialog", { name: "Manual match" })
    expect(question.textContent).toMatch(/Night Signal\?Distinct chapters12Latest chapter11.5Languages: en, es/)
    expect(saved()).toEqual([])
    expect(server.events).toContain('POST /manga/search {"provider":"dex","query":"signal"}')
    expect(server.events).toContain(`${PREVIEW} {"provider":"dex","mangaId":"signal"}`)
    expect(document.querySelector("li img")?.getAttribute("src")).toContain("/image-proxy?")

    await press("Cancel")
    await press("Ferry")
    await screen.findByText("Match this entry to Ferry?")
    server.replies[MAPPING] = { mangaId: "ferry" }
    await press("Confirm")
    await screen.findByRole("button", { name: "Remove mapping" })
    expect(saved()).toEqual([`${SAVING} {"provider":"dex","mediaId":7,"mangaId":"ferry"}`])
    await waitFor(() => expect(screen.queryByRole("button", { name: "Ferry" })).toBeNull())

    server.replies[MAPPING] = {}
    await press("Remove mapping")
    await screen.findByText("No manual match")
    expect(server.events).toContain('POST /manga/remove-mapping {"provider":"dex","mediaId":7}')
})

test("rejects a result without chapters", async () => {
    await searchAndChoose({ chapterCount: 0 })
    await waitFor(() => expect(server.events).toContain("error: No chapters were found for this result"))
    expect(screen.queryByRole("dialog")).toBeNull()
})

test("keeps the search results if the match can't be saved", async () => {
    await searchAndChoose({ chapterCount: 3 })
    server.refused.add(SAVING)
    await press("Confirm")
    await waitFor(() => expect(server.events.some((event) => event.startsWith("error: "))).toBe(true))
    await screen.findByRole("button", { name: "Ferry" })
})
