import { act, screen, waitFor, within } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { Provider } from "jotai"
import { beforeEach, expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { anilistAnimeMediaListAtom } from "@/core/state/anilist-anime-collection"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { AutoDownloaderPage } from "./auto-downloader-page"

const server = createFakeServer()
const user = userEvent.setup()
const RULES = "GET /auto-downloader/rules"

beforeEach(() => {
    server.replies[RULES] = [
        { dbId: 1, mediaId: 1, comparisonTitle: "Kites" },
        { dbId: 2, mediaId: 2, comparisonTitle: "Gone" },
    ]
    server.replies["GET /auto-downloader/items"] = [{ id: 1 }, { id: 2, isDelayed: true }]
    server.replies["GET /auto-downloader/profiles"] = []
    server.replies["GET /extensions/list/anime-torrent-provider"] = []
    appStore.set(anilistAnimeMediaListAtom, [{ id: 1, title: { userPreferred: "Kites" } }])
    appStore.set(serverStatusAtom, { settings: { autoDownloader: { enabled: true } } })
})

const renderPage = () =>
    renderOnTestPage(
        <Provider store={appStore}>
            <AutoDownloaderPage />
        </Provider>,
    )
const click = async (name: string, role = "button") => user.click(await screen.findByRole(role, { name }))
const changes = () => server.events.filter((event) => !event.startsWith("GET"))

test("lists rules for anime outside the user's lists first, and shows the number of queued items", async () => {
    await renderPage()
    const rules = await screen.findAllByText(/^"/)
    expect(rules.map((rule) => rule.textContent)).toEqual(['"Gone"', '"Kites"'])
    await screen.findByRole("tab", { name: "Queue 2" })
})

test("shows no rules until the user's anime lists are loaded", async () => {
    appStore.set(anilistAnimeMediaListAtom, undefined)
    server.refused.add("GET /anilist/collection")
    await renderPage()
    await screen.findByText("Your anime could not be loaded")
    expect(screen.queryAllByText(/^"/)).toEqual([])
    act(() => appStore.set(anilistAnimeMediaListAtom, [{ id: 1, title: { userPreferred: "Kites" } }]))
    expect(await screen.findAllByText(/^"/)).toHaveLength(2)
})

test("refetches the user's anime lists for the rules, because another device may have added an anime", async () => {
    await renderPage()
    await screen.findByText('"Kites"')
    await click("Profiles", "tab")
    server.events = []
    await click("Rules", "tab")
    await waitFor(() => expect(server.events).toContain("GET /anilist/collection"))
})

test("starts the auto downloader, and removes the rules of ended anime after a confirmation that lists them", async () => {
    appStore.set(anilistAnimeMediaListAtom, [
        { id: 1, status: "RELEASING", title: { userPreferred: "Kites" } },
        { id: 2, status: "FINISHED", title: { userPreferred: "Old Tides" } },
    ])
    await renderPage()
    await click("Check RSS feed")
    await waitFor(() => expect(changes()).toEqual(["POST /auto-downloader/run", "success: Auto downloader started"]))
    server.events = []

    await click("More actions")
    await click("Remove no longer airing media", "menuitem")
    const question = within(await screen.findByRole("dialog"))
    expect(question.getAllByRole("listitem").map(({ textContent }) => textContent)).toEqual(["Gone"])
    expect(changes()).toEqual([])
    await user.click(question.getByRole("button", { name: "Confirm" }))
    await waitFor(() => expect(changes()).toEqual(["DELETE /auto-downloader/rule/-1", "success: Rule deleted"]))
})

test('disables the "Check RSS feed" button while the auto downloader is off, and links to the setting that enables it', async () => {
    appStore.set(serverStatusAtom, {})
    await renderPage()
    expect(await screen.findByRole("button", { name: "Check RSS feed" })).toHaveProperty("disabled", true)
    await click("Enable it here.")
    await screen.findByRole("switch", { name: "Enabled" })
})

test("keeps unsaved settings while the user looks at another tab", async () => {
    await renderPage()
    await click("Settings", "tab")
    await click("Enabled", "switch")
    await click("Profiles", "tab")
    await click("Settings", "tab")
    await screen.findByRole("switch", { name: "Enabled", checked: false })
})

test("doesn't claim that there are no rules if they failed to load", async () => {
    server.refused.add(RULES)
    await renderPage()
    await screen.findByText("The rules could not be loaded")
    expect(screen.queryByText("No rules")).toBeNull()
    server.refused.clear()
    server.replies[RULES] = null
    await click("Retry")
    await screen.findByText("No rules")
})
