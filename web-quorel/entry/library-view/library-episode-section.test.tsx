import { act, cleanup, fireEvent, renderHook, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { Provider } from "jotai"
import { afterEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { AnimeEntry, AnimeEntryEpisode } from "@/core/records/anime-entry"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { type TovCommandContextValue, tovCommandInjectablesAtom } from "@/core/state/tov-command-injectables"
import { usePlayNext } from "@/playback/start/use-play-next"
import { torrentSearchDrawerTypeAtom, torrentSearchEpisodeNumberAtom } from "@/torrents/torrent-search-state"
import { LibraryEpisodeSection, type LibraryEpisodeSectionProps } from "./library-episode-section"

const server = createFakeServer()

afterEach(() => {
    appStore.set(serverStatusAtom, undefined)
    appStore.set(torrentSearchDrawerTypeAtom, undefined)
    appStore.set(torrentSearchEpisodeNumberAtom, undefined)
    vi.unstubAllEnvs()
})

const episode = (type: AnimeEntryEpisode["type"], displayTitle: string): AnimeEntryEpisode => ({
    type,
    displayTitle,
    progressNumber: 1,
    localFile: { path: `/${displayTitle}.mkv` },
})
const missing = (episodeNumber: number) => ({
    episodeNumber,
    episode: {
        displayTitle: `Missing ${episodeNumber}`,
        episodeTitle: "A night",
        episodeMetadata: { airDate: "2024-03-05" },
    },
})

const entry: AnimeEntry = {
    mediaId: 21,
    media: { id: 21, status: "FINISHED" },
    listData: {},
    libraryData: {},
    episodes: [episode("nc", "Opening"), episode("special", "Special 1"), episode("main", "Episode 1")],
    downloadInfo: { episodesToDownload: [missing(3), missing(2)] },
}

/** Returns the headings and episode titles in the section, from top to bottom. */
async function outline(props: Partial<LibraryEpisodeSectionProps>): Promise<(string | null)[]> {
    await renderOnTestPage(
        <Provider store={appStore}>
            <LibraryEpisodeSection entry={entry} bottomSection={<h2>Characters</h2>} {...props} />
        </Provider>,
    )
    const parts = document.querySelectorAll("h2, h3, [data-episode-carousel], [data-episode-grid-item-title]")
    return [...parts].map((part) => (part.matches("[data-episode-carousel]") ? "(carousel)" : part.textContent))
}

const files = ["Episode 1", "Specials", "Special 1", "Others", "Opening", "Characters"]
const filesAndMissing = ["Episode 1", "Missing 2", "Missing 3", ...files.slice(1)]

test.each<[string, AnimeEntry, string[]]>([
    ["in the library", {}, ["(carousel)", ...filesAndMissing]],
    ["on no list", { listData: null }, ["Not in your library", "Missing 2", "Missing 3", "Characters"]],
    ["without files", { libraryData: null }, ["Not in your library", "Missing 2", "Missing 3", "Characters"]],
    [
        "that isn't released yet",
        { libraryData: null, downloadInfo: null, media: { id: 21, status: "NOT_YET_RELEASED" } },
        ["Not yet released", "Characters"],
    ],
    ["that is on a Covena host, but on no list", { _isCovenaEntry: true, listData: null }, ["(carousel)", ...files]],
    [
        "without files on a Covena host",
        { _isCovenaEntry: true, libraryData: null },
        ["Not in the Covena's library", "Characters"],
    ],
])("selects which parts to show for an anime %s", async (_kind, changes, shown) => {
    expect(await outline({ entry: { ...entry, ...changes } })).toEqual(shown)
})

test("shows no missing episodes while offline", async () => {
    appStore.set(serverStatusAtom, { isOffline: true })
    expect(await outline({ entry: { ...entry, libraryData: null }, hideCarousel: true })).toEqual(files)
})

test("shows only the first missing episodes, and doesn't shift their air dates by the time zone", async () => {
    vi.stubEnv("TZ", "America/Los_Angeles")
    const episodesToDownload = Array.from({ length: 30 }, (_, index) => missing(30 - index))
    const shown = await outline({ entry: { ...entry, episodes: [], downloadInfo: { episodesToDownload } } })
    expect([shown.length, shown[0], shown.at(-3), shown.at(-2)]).toEqual([30, "Missing 1", "Missing 28", "And more..."])
    expect(screen.getAllByText(`Aired on ${new Date(2024, 2, 5).toLocaleDateString()}`)).toHaveLength(28)
})

const main = (progressNumber: number): AnimeEntryEpisode => ({
    ...episode("main", `Episode ${progressNumber}`),
    episodeTitle: `Night ${progressNumber}`,
    episodeNumber: progressNumber,
    baseAnime: { id: 21 },
    episodeMetadata: { isFiller: progressNumber === 1 },
    progressNumber,
})

test("plays the selected episode from the carousel, the list and the command palette, or in an external player", async () => {
    const episodes = [...[1, 2, 3].map(main), episode("special", "Special 1"), episode("nc", "Opening")]
    await outline({ entry: { ...entry, episodes, nextEpisode: episodes[1], listData: { progress: 1 } } })
    const starts = (request: string) => waitFor(() => expect(server.events).toContain(`POST ${request}`))

    const cards = document.querySelectorAll("[data-episode-card]")
    expect([...cards].map((card) => card.getAttribute("data-episode-number"))).toEqual(["2", "3"])
    fireEvent.click(cards[1] as Element)
    await starts('/directstream/play/localfile {"path":"/Episode 3.mkv","clientId":""}')
    for (const name of ["Episode 1", "Special 1", "Opening"]) {
        fireEvent.click(screen.getByRole("button", { name }))
        await starts(`/directstream/play/localfile {"path":"/${name}.mkv","clientId":""}`)
    }
    const ctx = {} as TovCommandContextValue
    const palette = appStore.get(tovCommandInjectablesAtom).get("library-episodes")
    expect(palette?.shouldShow?.({ ctx })).toBe(true)
    const [found] = palette?.items.filter((item) => palette.filter?.({ item, input: "2" })) ?? []
    found?.onSelect({ ctx })
    await starts('/directstream/play/localfile {"path":"/Episode 2.mkv","clientId":""}')

    fireEvent.contextMenu(cards[1] as Element)
    await userEvent.click(await screen.findByRole("menuitem", { name: "Play externally" }))
    await starts('/playback-manager/play {"path":"/Episode 3.mkv"}')
    await userEvent.click(screen.getAllByRole("button", { name: "Episode actions" })[0] as Element)
    await userEvent.click(await screen.findByRole("menuitem", { name: "Play externally" }))
    await starts('/playback-manager/play {"path":"/Episode 1.mkv"}')

    cleanup()
    expect(appStore.get(tovCommandInjectablesAtom).has("library-episodes")).toBe(false)
})

test("marks watched, started and filler episodes, and hides spoilers of unwatched ones", async () => {
    appStore.set(serverStatusAtom, {
        settings: { library: { enableWatchContinuity: true } },
        themeSettings: { hideAnimeSpoilers: true },
    })
    server.replies["GET /continuity/history"] = { 21: { episodeNumber: 3, currentTime: 600, duration: 1200 } }
    const episodes = [1, 2, 3].map(main)
    await outline({ entry: { ...entry, episodes, nextEpisode: episodes[1], listData: { progress: 2 } } })
    const items = [...document.querySelectorAll("[data-episode-grid-item]")]
    const listWith = (selector: string) =>
        items.flatMap((item, index) => (item.querySelector(selector) ? index + 1 : []))
    expect(items.map((item) => item.getAttribute("data-is-watched"))).toEqual([
        "true",
        "true",
        "false",
        "false",
        "false",
    ])
    await waitFor(() => expect(listWith("[role=progressbar]")).toEqual([3]))
    expect(document.querySelector("[data-episode-card] [role=progressbar]")).toBeTruthy()
    // The last two items are the missing episodes 2 and 3.
    expect(listWith(".blur-sm")).toEqual([3, 5])
    expect(listWith("[data-episode-grid-item-filler-badge]")).toEqual([1])
})

test("missing episodes have details, and a download button that searches for the episode", async () => {
    appStore.set(serverStatusAtom, { settings: { library: { torrentProvider: "nyaa" } } })
    await outline({})
    expect(screen.getByText("You have not watched nor downloaded the following:")).toBeTruthy()
    expect(screen.getAllByRole("button", { name: "Episode details" })).toHaveLength(2)
    fireEvent.click(screen.getByRole("button", { name: "Download episode 3" }))
    expect(appStore.get(torrentSearchDrawerTypeAtom)).toBe("download")
    expect(appStore.get(torrentSearchEpisodeNumberAtom)).toBe(3)
})

test.each([
    ["next episode", {}],
    ["anime", null],
])("reports that the next episode can't play because the %s isn't in the library", async (_, libraryData) => {
    const { setPlayNext } = renderHook(usePlayNext).result.current
    act(() => setPlayNext(21, () => {}))
    const listData = { progress: 4 }
    await outline({ entry: { ...entry, libraryData, listData, media: { id: 21, episodes: 12 } } })
    await waitFor(() => expect(server.events).toContain("info: Episode 5 is not in your library"))
})

test.each([true, false])("warns about unidentified episodes: %s", async (isInvalid) => {
    await outline({ entry: { ...entry, episodes: [{ ...main(1), isInvalid }] } })
    expect(!!screen.queryByText("Some episodes are invalid. Update the metadata to fix this.")).toBe(isInvalid)
})
