/*
 * Renders the upcoming episodes against a fake server and checks order, pictures, links,
 * countdowns and the empty case. Each test sets its reply before rendering, because the component
 * requests it once mounted.
 */
import { act, fireEvent, screen, waitFor } from "@testing-library/react"
import { afterEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { UpcomingEpisodes } from "./upcoming-episodes"

const server = createFakeServer()
const REQUEST = "GET /library/upcoming-episodes"

// The store outlives a single test, so the spoiler setting would otherwise carry over.
afterEach(() => appStore.set(serverStatusAtom, undefined))

/**
 * `timeUntilAiring` is in seconds: 5 days become 432,000.
 */
function upcoming(mediaId: number, days: number, anime: object) {
    return { mediaId, episodeNumber: 4, timeUntilAiring: days * 86_400, baseAnime: { id: mediaId, ...anime } }
}

// The episode that airs later comes first in the reply, so sorting by time would fail here. The
// null episode number must give no "Episode" label, and the cover stands in where a banner is
// missing.
test("shows upcoming episodes in the server's order, with links to their anime", async () => {
    server.replies[REQUEST] = {
        episodes: [
            upcoming(8, 5, { title: { userPreferred: "Kites" }, coverImage: { large: "cover.png" } }),
            {
                ...upcoming(7, 2, { title: { userPreferred: "Night Bus" }, bannerImage: "banner.png" }),
                episodeNumber: null,
            },
        ],
    }
    const { container, history } = await renderOnTestPage(<UpcomingEpisodes />)
    expect(await screen.findByText("in 5 days")).toBeTruthy()
    expect(screen.getAllByText(/^Episode/).map(({ textContent }) => textContent)).toEqual(["Episode 4"])
    const pictures = Array.from(container.querySelectorAll("[data-episode-card-image]"), (image) =>
        image.getAttribute("src"),
    )
    expect(pictures).toEqual(["cover.png", "banner.png"])

    await act(async () => fireEvent.click(screen.getByText("Night Bus")))
    expect(history.location.href).toBe("/entry?id=7")
})

test("keeps dates correct and removes aired episodes while the page stays open for days", async () => {
    // Timeouts stay real, so that waitFor can still give up. Months count from zero: 4 is May.
    vi.useFakeTimers({ toFake: ["Date", "setInterval", "clearInterval"], now: new Date(2026, 4, 20, 12) })
    // Milliseconds are divided by 1000, as `airingAt` is in seconds.
    const nextAiringEpisode = { episode: 4, airingAt: new Date(2026, 4, 25, 12).getTime() / 1000 }
    server.replies[REQUEST] = {
        // The first episode's `timeUntilAiring` is outdated: it airs in 5 days, not in 6.
        episodes: [upcoming(7, 6, { nextAiringEpisode }), upcoming(8, 9, {})],
    }
    await renderOnTestPage(<UpcomingEpisodes />)
    const dates = () => screen.getAllByText(/^in /).map(({ textContent }) => textContent)
    await waitFor(() => expect(dates()).toEqual(["in 5 days", "in 9 days"]))
    act(() => vi.advanceTimersByTime(2 * 86_400_000))
    expect(dates()).toEqual(["in 3 days", "in 7 days"])
    // Six days have now passed in total: the first episode aired after five and is gone, and the
    // second has 9 - 6 = 3 left.
    act(() => vi.advanceTimersByTime(4 * 86_400_000))
    expect(dates()).toEqual(["in 3 days"])
})

test("shows the image of an episode, unless the user hides spoilers", async () => {
    server.replies[REQUEST] = {
        episodes: [{ ...upcoming(7, 2, { bannerImage: "banner.png" }), episodeMetadata: { image: "ending.png" } }],
    }
    const { container } = await renderOnTestPage(<UpcomingEpisodes />)
    const picture = () => container.querySelector("[data-episode-card-image]")?.getAttribute("src")
    await waitFor(() => expect(picture()).toBe("ending.png"))
    // The setting changes after rendering, so the picture must switch to the banner without a new
    // request.
    act(() => appStore.set(serverStatusAtom, { themeSettings: { hideAnimeSpoilers: true } }))
    expect(picture()).toBe("banner.png")
})

test("shows nothing, not even the heading, without upcoming episodes", async () => {
    server.replies[REQUEST] = { episodes: [] }
    const { container } = await renderOnTestPage(<UpcomingEpisodes />)
    // Waits until the hidden placeholder is gone. It has no text either, so the next check alone
    // could pass too early.
    await waitFor(() => expect(container.querySelector("[aria-hidden]")).toBeNull())
    expect(container.textContent).toBe("")
})
