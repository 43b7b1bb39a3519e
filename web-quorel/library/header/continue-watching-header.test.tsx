import { act, fireEvent, screen } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { ContinueWatchingHeader } from "./continue-watching-header"
import { continueWatchingHeaderTransitionAtom } from "./continue-watching-header-state"

const server = createFakeServer()

beforeEach(() => {
    vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "setInterval", "clearInterval"] })
})

afterEach(async () => {
    appStore.set(serverStatusAtom, undefined)
    // Go back to the first episode, because the header keeps its index after unmounting.
    const first = screen.queryByRole("button", { name: "Go to episode 1" })
    if (first) fireEvent.click(first)
    await pass(300)
    vi.useRealTimers()
})

const TITLES = ["Ashbridge", "Paper Boats", "Night Bus", "Tidethread", "Inkbound"]

function episodes(count: number): AnimeEntryEpisode[] {
    return [...Array(count).keys()].map((index) => ({
        episodeNumber: 1,
        baseAnime: {
            id: index + 1,
            title: { userPreferred: TITLES[index] ?? `Anime ${index + 1}` },
            description: "A <i>quiet</i> town.<br>",
        },
    }))
}

const pass = (time: number) => act(() => vi.advanceTimersByTimeAsync(time))

async function showHeader(count: number) {
    const { container, rerender } = await renderOnTestPage(<ContinueWatchingHeader episodes={episodes(count)} />)
    return {
        shown: () => container.querySelector("[data-media-id]")?.getAttribute("data-media-id"),
        shrinkTo: (fewer: number) => act(async () => rerender(<ContinueWatchingHeader episodes={episodes(fewer)} />)),
    }
}

test("advances every 8 seconds, but not while the pointer is over the details", async () => {
    const { shown } = await showHeader(3)
    expect(shown()).toBe("1")
    await pass(8300)
    expect(shown()).toBe("2")

    const details = screen.getByText("A quiet town.")
    fireEvent.pointerEnter(details.closest("[data-media-id] > div") as Element)
    await pass(20_000)
    expect(shown()).toBe("2")
    fireEvent.pointerLeave(details.closest("[data-media-id] > div") as Element)
    await pass(7900)
    expect(shown()).toBe("2")
    await pass(400)
    expect(shown()).toBe("3")
})

test("doesn't advance while it has keyboard focus", async () => {
    const { shown } = await showHeader(3)
    act(() => screen.getByRole("button", { name: "Preview" }).focus())
    await pass(20_000)
    expect(shown()).toBe("1")
    act(() => screen.getByRole("button", { name: "Preview" }).blur())
    await pass(8300)
    expect(shown()).toBe("2")
})

test("clicking a dot shows its episode after the previous one has faded out", async () => {
    const { shown } = await showHeader(5)
    fireEvent.click(screen.getByRole("button", { name: "Go to episode 4" }))
    const isFading = () => appStore.get(continueWatchingHeaderTransitionAtom)
    await pass(299)
    expect([shown(), isFading()]).toEqual(["1", true])
    await pass(1)
    expect([shown(), isFading()]).toEqual(["4", false])
})

test("the episode's card shows the watched part, can hide spoilers, and opens the anime", async () => {
    server.replies["GET /continuity/history"] = { 9: { episodeNumber: 1, currentTime: 600, duration: 1200 } }
    const settings = { library: { enableWatchContinuity: true } }
    appStore.set(serverStatusAtom, { settings })
    const episode = {
        episodeNumber: 1,
        episodeMetadata: { image: "ending.png" },
        baseAnime: { id: 9, bannerImage: "banner.png" },
    }
    const { container, history } = await renderOnTestPage(<ContinueWatchingHeader episodes={[episode]} />)
    const pictures = () =>
        ["[data-continue-watching-header-banner-image] img", "[data-episode-card-image]"].map((picture) =>
            container.querySelector(picture)?.getAttribute("src"),
        )
    expect(pictures()).toEqual(["banner.png", "ending.png"])
    const themeSettings = {
        hideAnimeSpoilers: true,
        libraryScreenBannerType: "custom",
        libraryScreenCustomBannerImage: "mine.png",
    }
    act(() => appStore.set(serverStatusAtom, { settings, themeSettings }))
    expect(pictures()).toEqual([expect.stringContaining("mine.png"), "banner.png"])

    expect(screen.getByRole("link").getAttribute("href")).toBe("/entry?id=9")
    await pass(1)
    await act(async () => fireEvent.click(screen.getByText("10m left")))
    expect(history.location.href).toBe("/entry?id=9")
})

test("returns to the first episode if the shown one is removed from the end of the list", async () => {
    const { shown, shrinkTo } = await showHeader(5)
    fireEvent.click(screen.getByRole("button", { name: "Go to episode 4" }))
    await pass(300)
    await shrinkTo(2)
    expect(shown()).toBe("1")
    expect(screen.getByRole("button", { name: "Go to episode 1" }).getAttribute("aria-current")).toBe("true")
    await pass(8300)
    expect(shown()).toBe("2")
})

test.each([
    [1, 0],
    [2, 2],
    [150, 99],
])("with %i episodes, shows %i dots", async (count, dots) => {
    await showHeader(count)
    expect(screen.queryAllByRole("button", { name: /^Go to episode/ })).toHaveLength(dots)
})
