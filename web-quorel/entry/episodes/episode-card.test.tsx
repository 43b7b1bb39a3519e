import { act, fireEvent, screen } from "@testing-library/react"
import { afterEach, expect, test, vi } from "vitest"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { AnimeEntryEpisode } from "@/core/records/anime-entry"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { ContextMenuItem } from "@/ui/overlays/context-menu"
import { EpisodeCard, type EpisodeCardProps } from "./episode-card"

afterEach(() => appStore.set(serverStatusAtom, undefined))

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
    { props: { spoilerActive: false, episode: withBanner }, picture: "still.png" },
])('in "replace" mode, shows the image $picture', async ({ props, picture }) => {
    const { card } = await showCard({ image: "still.png", spoilerMode: "replace", spoilerActive: true, ...props })
    expect(card.querySelector("[data-episode-card-image]")?.getAttribute("src")).toBe(picture)
})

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
