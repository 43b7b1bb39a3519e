/*
 * Tests the whole schedule page against a fake server, mainly the section of missing episodes:
 * where its cards lead, which image they use and which episodes are hidden. Tests set the replies
 * first and then call `show`, which stores the server status before rendering, since the links,
 * images and adult filter depend on it.
 */
import { act, fireEvent, screen } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import type { ServerStatus } from "@/core/records/server-status"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { SchedulePage } from "./schedule-page"

const server = createFakeServer()
const MISSING = "GET /library/missing-episodes"

beforeEach(() => {
    vi.stubGlobal("innerWidth", 1440)
    // Fills in the Web Animations method just where the test environment lacks it.
    Element.prototype.animate ??= vi.fn()
    // Empty defaults for the page's other sections. Tests override what they need.
    server.replies["GET /library/schedule"] = []
    server.replies["GET /library/upcoming-episodes"] = {}
})

afterEach(() => appStore.set(serverStatusAtom, undefined))

function episode(id: number, title: string, more: AnimeEntryEpisode = {}): AnimeEntryEpisode {
    // `more` replaces whole members, so a test that passes `baseAnime` has to include the ID and
    // title itself.
    return {
        displayTitle: "Episode 4",
        episodeNumber: 4,
        torrentAvailability: "available",
        baseAnime: { id, title: { userPreferred: title } },
        ...more,
    }
}

async function show(status: ServerStatus = {}) {
    appStore.set(serverStatusAtom, status)
    const page = await renderOnTestPage(<SchedulePage />)
    // The heading appears once the request for missing episodes has finished, because the page
    // shows a spinner until then.
    await screen.findByText("Release schedule")
    return page
}

test.each([
    ["sample", "/entry?id=7&download=4"],
    ["none", "/entry?id=7"],
])("with the torrent provider %s, a missing episode links to %s", async (torrentProvider, address) => {
    server.replies[MISSING] = {
        episodes: [episode(7, "Night Bus"), episode(8, "Kites", { isMissingGroup: true })],
    }
    const { history } = await show({ settings: { library: { torrentProvider } } })
    // Both episodes are available, but "Kites" has `isMissingGroup` and therefore no badge.
    expect(screen.getAllByText("Torrent available")).toHaveLength(1)
    expect(screen.queryByText("Silenced episodes")).toBeNull()
    await act(async () => fireEvent.click(screen.getByText("Night Bus")))
    expect(history.location.href).toBe(address)
})

test.each([
    [false, "still.png"],
    [true, "banner.png"],
])("if spoilers are hidden: %s, a missing episode has the image %s", async (hideAnimeSpoilers, image) => {
    const baseAnime = { id: 7, bannerImage: "banner.png" }
    server.replies[MISSING] = { episodes: [episode(7, "", { baseAnime, episodeMetadata: { image: "still.png" } })] }
    const { container } = await show({ themeSettings: { hideAnimeSpoilers } })
    expect(container.querySelector("[data-episode-card-image]")?.getAttribute("src")).toBe(image)
})

test("shows silenced episodes, including those of adult anime, only after their section is expanded", async () => {
    const baseAnime = { id: 9, title: { userPreferred: "After Midnight" }, isAdult: true }
    // The same adult episode is in both lists, and the adult content setting is absent. So the
    // first list must drop it while the second keeps it.
    server.replies[MISSING] = {
        episodes: [episode(9, "", { baseAnime })],
        silencedEpisodes: [episode(9, "", { baseAnime })],
    }
    const { history } = await show()
    expect(screen.queryByText("Missing from your library")).toBeNull()
    expect(screen.queryByText("After Midnight")).toBeNull()
    await userEvent.click(screen.getByRole("button", { name: "Silenced episodes" }))
    await act(async () => fireEvent.click(screen.getByText("After Midnight")))
    // No torrent provider is set, so the address has no `download` parameter.
    expect(history.location.href).toBe("/entry?id=9")
})

test("shows the schedule and the upcoming episodes even if the missing episodes couldn't be loaded", async () => {
    server.refused.add(MISSING)
    server.replies["GET /library/upcoming-episodes"] = { episodes: [episode(5, "Tidethread")] }
    await show()
    // Proves that the request was really refused, so the absent heading below is a result of the
    // failure.
    expect(server.events).toContainEqual(expect.stringContaining("refused"))
    expect(screen.queryByText("Missing from your library")).toBeNull()
    expect(await screen.findAllByText("Tidethread")).toBeTruthy()
})
