import { act, fireEvent, render, screen, waitFor } from "@testing-library/react"
import { afterEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { type TovCommandContextValue, tovCommandInjectablesAtom } from "@/core/state/tov-command-injectables"
import { mockIntersectionObserver } from "@/ui/foundation/mock-intersection-observer"
import { libraryHeaderEpisodeAtom, libraryHeaderImageAtom } from "../header/library-header-state"
import { chooseEpisode } from "../header/use-library-header-image"
import { ContinueWatching } from "./continue-watching"

const server = createFakeServer()
afterEach(() => {
    appStore.set(serverStatusAtom, undefined)
    appStore.set(libraryHeaderImageAtom, {})
    appStore.set(libraryHeaderEpisodeAtom, undefined)
})

const episodes: AnimeEntryEpisode[] = [
    { displayTitle: "Episode 4", episodeNumber: 4, baseAnime: { id: 7, title: { english: "Night Bus North" } } },
    { displayTitle: "Movie", baseAnime: { id: 8, format: "MOVIE", title: { english: "Kites" } } },
]

async function show(isOffline: boolean) {
    server.replies["GET /continuity/history"] = {}
    appStore.set(serverStatusAtom, { isOffline })
    return renderOnTestPage(<ContinueWatching episodes={episodes} />)
}

test.each([
    [false, "/entry?id=7"],
    [true, "/offline/entry/anime?id=7"],
])("with `isOffline` set to %s, a card and its command palette item both open %s", async (isOffline, page) => {
    const { history } = await show(isOffline)
    await act(async () => fireEvent.click(screen.getByText("Episode 4")))
    expect(history.location.href).toBe(page)

    await act(async () => history.push("/"))
    const row = appStore.get(tovCommandInjectablesAtom).get("continue-watching")?.items[0]
    await act(async () => row?.onSelect({ ctx: {} as TovCommandContextValue }))
    expect(history.location.href).toBe(page)
})

test("a card shows the watched part and the torrent availability, and can hide spoilers", async () => {
    const baseAnime = { id: 7, bannerImage: "banner.png", title: { userPreferred: "Night Bus North" } }
    const episode: AnimeEntryEpisode = {
        displayTitle: "Episode 4",
        episodeTitle: "The last ferry",
        episodeNumber: 4,
        baseAnime,
        episodeMetadata: { image: "ending.png" },
        torrentAvailability: "waiting",
    }
    server.replies["GET /continuity/history"] = { 7: { episodeNumber: 4, currentTime: 600, duration: 1200 } }
    const settings = { library: { enableWatchContinuity: true } }
    appStore.set(serverStatusAtom, { settings, themeSettings: { showEpisodeCardAnimeInfo: true } })
    const { container } = await renderOnTestPage(<ContinueWatching episodes={[episode]} withTitle />)
    expect(await screen.findByText("10m left")).toBeTruthy()
    expect(screen.getByText("Waiting for torrent")).toBeTruthy()
    const card = container.querySelector("[data-episode-card]")
    expect(card?.textContent).toMatch(/The last ferry.*Night Bus North/)
    expect(container.querySelector("[data-continue-watching-media-title]")?.textContent).toContain("Night Bus")

    const palette = render(appStore.get(tovCommandInjectablesAtom).get("continue-watching")?.items[0]?.render?.())
    expect(palette.container.textContent).toBe("Night Bus North - Ep 4")
    const pictures = () =>
        [container, palette.container].map((shown) => shown.querySelector("img:last-of-type")?.getAttribute("src"))
    expect(pictures()).toEqual(["ending.png", "ending.png"])
    act(() => appStore.set(serverStatusAtom, { settings, themeSettings: { hideAnimeSpoilers: true } }))
    expect(pictures()).toEqual(["banner.png", "banner.png"])
    expect(card?.textContent).not.toContain("The last ferry")
})

test("the background shows the first anime, then a visible one, then the one that the user points at", async () => {
    const enterView = mockIntersectionObserver()
    vi.spyOn(Math, "random").mockReturnValue(0.99)
    const withBanner = episodes.map((episode) => ({
        ...episode,
        baseAnime: { ...episode.baseAnime, bannerImage: `${episode.baseAnime?.id}.png` },
    }))
    server.replies["GET /continuity/history"] = {}
    await renderOnTestPage(<ContinueWatching episodes={withBanner} />)
    const banner = () => appStore.get(libraryHeaderImageAtom).bannerImage
    expect(banner()).toBe("7.png")
    act(enterView)
    await waitFor(() => expect(banner()).toBe("8.png"))
    fireEvent.pointerEnter(screen.getByText("Episode 4"))
    await waitFor(() => expect(banner()).toBe("7.png"))
})

test("shows all episodes, although only a few are rendered at first", async () => {
    const many = [1, 2, 3, 4, 5, 6, 7].map((id) => ({ displayTitle: `Episode ${id}`, baseAnime: { id } }))
    await renderOnTestPage(<ContinueWatching episodes={many} />)
    expect(await screen.findByText("Episode 7")).toBeTruthy()
})

test("the command palette finds an episode by its number or its anime's title", async () => {
    const { unmount, rerender } = await show(false)
    const find = (input: string) => {
        const group = appStore.get(tovCommandInjectablesAtom).get("continue-watching")
        return group?.items.filter((item) => group.filter?.({ item, input })).map(({ number }) => number)
    }
    expect([find(""), find("4"), find("kites"), find("bus"), find("none")]).toEqual([
        ["4", "1"],
        ["4"],
        ["1"],
        ["4"],
        [],
    ])
    rerender(<ContinueWatching episodes={episodes.slice(1)} />)
    expect(find("")).toEqual(["1"])

    unmount()
    expect(appStore.get(tovCommandInjectablesAtom).has("continue-watching")).toBe(false)
})

test("the background image changes to another anime if possible", () => {
    vi.spyOn(Math, "random").mockReturnValue(0)
    const choose = (visible: AnimeEntryEpisode[], previous?: number) => chooseEpisode(visible, previous)?.baseAnime?.id
    expect([choose(episodes), choose(episodes, 7), choose(episodes, 8)]).toEqual([7, 8, 7])
    expect([choose(episodes.slice(0, 1), 7), choose([], 7)]).toEqual([7, undefined])
})
