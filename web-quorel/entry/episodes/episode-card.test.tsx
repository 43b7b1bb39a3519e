import { act, fireEvent, renderHook, screen } from "@testing-library/react"
import { afterEach, expect, test, vi } from "vitest"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { mediaPreviewModalAtom } from "@/entry/preview/media-preview-modal-state"
import { playlistsModalOpenAtom, usePlaylistEditorManager } from "@/playback/playlists/use-playlist-editor-manager"
import { ContextMenuItem } from "@/ui/overlays/context-menu"
import { EpisodeCard, type EpisodeCardProps } from "./episode-card"
import { getEpisodeCardValues } from "./episode-card-values"
import { unhiddenSpoilerMediaAtom } from "./spoiler-hiding"

afterEach(() => {
    appStore.set(serverStatusAtom, undefined)
    appStore.set(mediaPreviewModalAtom, undefined)
    appStore.set(unhiddenSpoilerMediaAtom, {})
    appStore.set(playlistsModalOpenAtom, false)
})

const anime = { id: 21, image: "cover.png", title: "Night Bus North" }
const episode: AnimeEntryEpisode = { aniDBEpisode: "4", baseAnime: { id: 21 } }

async function showCard(props: EpisodeCardProps, status = {}, address?: string) {
    appStore.set(serverStatusAtom, status)
    const { container, history } = await renderOnTestPage(<EpisodeCard anime={anime} {...props} />, address)
    const card = container.querySelector<HTMLElement>("[data-episode-card]") as HTMLElement
    return { card, history }
}

test.each([
    { props: { title: "Episode 4", topTitle: "Episode 4", progressTotal: 1 }, text: "Episode 4" },
    { props: { title: "Episode 4", topTitle: "The toll`s due", progressTotal: 1 }, text: "The toll's dueEpisode 4" },
    {
        props: { title: "Episode 4", topTitle: "Episode 4", progressTotal: 12, hasDiscrepancy: true },
        text: "Episode 4Episode 4 / 11",
    },
    { props: { title: "Episode 4", meta: "in 3 days", length: 24 }, text: "Episode 4in 3 days  • 24m" },
    { props: { title: "Episode 4", allowAnimeInfo: true }, text: "Episode 4 - Night Bus North" },
])('shows "$text"', async ({ props, text }) => {
    const { card } = await showCard(props)
    expect(card.textContent).toBe(text)
})

const KEEPS_PROGRESS = { settings: { library: { enableWatchContinuity: true } } }

test.each([
    { status: KEEPS_PROGRESS, percentageComplete: 40, isShown: true },
    { status: KEEPS_PROGRESS, percentageComplete: 0, isShown: false },
    { status: {}, percentageComplete: 40, isShown: false },
])("shows a progress bar and the remaining time: $isShown", async ({ status, percentageComplete, isShown }) => {
    await showCard({ percentageComplete, minutesRemaining: 9 }, status)
    expect(screen.queryByText("9m left") !== null).toBe(isShown)
    expect(screen.queryByRole("progressbar") !== null).toBe(isShown)
})

const withBanner = { baseAnime: { id: 21, bannerImage: "banner.png" } }

test.each([
    { props: { spoilerSafeImage: "safe.png", episode: withBanner }, picture: "safe.png" },
    { props: { episode: withBanner }, picture: "banner.png" },
    { props: {}, picture: "cover.png" },
    { props: { anime: { id: 21 } }, picture: "still.png" },
    { props: { spoilerActive: false, episode: withBanner }, picture: "still.png", title: "The end" },
])(
    'in "replace" mode, replaces the titles of spoilers, and shows the image $picture',
    async ({ props, picture, title = "Night Bus North" }) => {
        const { card } = await showCard({
            image: "still.png",
            topTitle: "The end",
            spoilerSafeTopTitle: "Night Bus North",
            spoilerMode: "replace",
            spoilerActive: true,
            ...props,
        })
        expect(card.textContent).toBe(title)
        expect(card.querySelector("[data-episode-card-image]")?.getAttribute("src")).toBe(picture)
    },
)

test("plays the episode on a click, Enter and Space, but not on a right click or a click in the menu", async () => {
    const play = vi.fn()
    const { card } = await showCard({ onClick: play, episode })
    fireEvent.click(card)
    fireEvent.keyDown(card, { key: "Enter" })
    fireEvent.keyDown(card, { key: " " })
    expect(play).toHaveBeenCalledTimes(3)

    fireEvent.contextMenu(card)
    fireEvent.click(await screen.findByRole("menuitem", { name: "Add to Playlist" }))
    expect(play).toHaveBeenCalledTimes(3)
    const { selectedMedia, episodeToAdd } = renderHook(usePlaylistEditorManager).result.current
    expect([selectedMedia, episodeToAdd]).toEqual([21, "4"])
})

test.each([
    { status: {}, address: "/", items: ["Preview", "Open page", "Add to Playlist", "Mine"], page: "/entry?id=21" },
    {
        status: { isOffline: true },
        address: "/",
        items: ["Open page", "Mine"],
        page: "/offline/entry/anime?id=21",
    },
    { status: {}, address: "/entry?id=21", items: ["Add to Playlist", "Mine"], page: undefined },
])(
    "hides menu items that don't apply to the page $address and the server status $status",
    async ({ status, address, items, page }) => {
        vi.spyOn(window, "scrollTo").mockReturnValue()
        const own = <ContextMenuItem>Mine</ContextMenuItem>
        const { card, history } = await showCard({ episode, additionalContextMenuItems: own }, status, address)
        fireEvent.contextMenu(card)
        expect((await screen.findAllByRole("menuitem")).map((item) => item.textContent?.trim())).toEqual(items)
        if (!page) return
        await act(async () => fireEvent.click(screen.getByRole("menuitem", { name: "Open page" })))
        expect(history.location.href).toBe(page)
    },
)

test('"Preview" in the menu opens a preview of the episode\'s anime', async () => {
    const { card } = await showCard({ episode })
    fireEvent.contextMenu(card)
    fireEvent.click(await screen.findByRole("menuitem", { name: "Preview" }))
    expect(appStore.get(mediaPreviewModalAtom)).toEqual({ mediaId: 21, type: "anime" })
})

test("blurs the image and title of a spoiler, unless the user reveals spoilers of the anime", async () => {
    const { card } = await showCard({
        image: "still.png",
        title: "Episode 4",
        topTitle: "The end",
        spoilerActive: true,
    })
    expect(card.querySelector("[data-episode-card-image]")?.classList.contains("blur-2xl")).toBe(true)
    expect(screen.getByText("The end").classList.contains("blur-sm")).toBe(true)

    act(() => appStore.set(unhiddenSpoilerMediaAtom, { 21: true }))
    expect(screen.getByText("The end").classList.contains("blur-sm")).toBe(false)
})

test.each([
    { progressNumber: 4, text: "The ferryEpisode 4 / 12 - Night Bus North24m" },
    { progressNumber: 5, text: "The ferryEpisode 4 / 11 - Night Bus North24m" },
])(
    'with a progress number of $progressNumber, episode 4 is described as "$text" and shows its playback position',
    async ({ progressNumber, text }) => {
        const record: AnimeEntryEpisode = {
            displayTitle: "Episode 4",
            episodeTitle: "The ferry",
            episodeNumber: 4,
            progressNumber,
            episodeMetadata: { length: 24, image: "still.png" },
            baseAnime: { id: 21, episodes: 12, bannerImage: "banner.png", title: { userPreferred: "Night Bus North" } },
        }
        const history = { 21: { episodeNumber: progressNumber, currentTime: 600, duration: 1200 } }
        const { card } = await showCard(
            { ...getEpisodeCardValues(record, history), allowAnimeInfo: true },
            KEEPS_PROGRESS,
        )
        expect(card.querySelector("[data-episode-card-anime-info-container]")?.textContent).toBe(text)
        expect(card.querySelector("img")?.getAttribute("src")).toBe("still.png")
        expect(screen.getByText("10m left")).toBeTruthy()
    },
)

test("the user's settings move the text over the image and cover the images of adult anime", async () => {
    const { card } = await showCard({
        title: "Episode 4",
        episode: { baseAnime: { isAdult: true } },
        badge: "Available",
    })
    const picture = card.querySelector("[data-episode-card-image-container]") as HTMLElement
    const look = () => [picture.textContent, !!picture.querySelector("[data-episode-card-adult-content-overlay]")]
    expect(look()).toEqual(["Available", false])
    const settings = { anilist: { blurAdultContent: true } }
    act(() => appStore.set(serverStatusAtom, { themeSettings: { useLegacyEpisodeCard: true }, settings }))
    expect(look()).toEqual(["AvailableEpisode 4", true])
})
