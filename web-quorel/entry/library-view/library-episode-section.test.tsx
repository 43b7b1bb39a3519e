import { screen } from "@testing-library/react"
import { Provider } from "jotai"
import { afterEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { AnimeEntry, AnimeEntryEpisode } from "@/core/records/anime-entry"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { LibraryEpisodeSection, type LibraryEpisodeSectionProps } from "./library-episode-section"

createFakeServer()

afterEach(() => {
    appStore.set(serverStatusAtom, undefined)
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
    episode: { displayTitle: `Missing ${episodeNumber}`, episodeMetadata: { airDate: "2024-03-05" } },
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
