import { act, fireEvent, screen } from "@testing-library/react"
import { useRef, useState } from "react"
import { beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { EpisodeViewToggle } from "./episode-view-toggle"
import { InlineProgressUpdateWatcher } from "./inline-progress-update-watcher"
import { PlayerInlineLayout, type PlayerInlineLayoutProps } from "./player-inline-layout"
import { UpdateProgressButton } from "./update-progress-button"

const server = createFakeServer()
beforeEach(() => {
    vi.useFakeTimers()
    localStorage.clear()
})

const MEDIA = { id: 7, idMal: 21, episodes: 12 }
const EPISODES = [1, 2, 3]

function Page({ episode, ...layout }: { episode: number } & Partial<PlayerInlineLayoutProps>) {
    const playerRef = useRef<HTMLVideoElement>(null)
    const [view, setView] = useState<"list" | "grid">("list")
    return (
        <>
            <InlineProgressUpdateWatcher
                playerRef={playerRef}
                media={MEDIA}
                currentEpisodeNumber={episode}
                currentProgress={1}
                url={`/${episode}`}
            />
            <PlayerInlineLayout
                mediaId={MEDIA.id}
                rightHeaderActions={
                    <>
                        <UpdateProgressButton />
                        <EpisodeViewToggle view={view} onViewChange={setView} />
                    </>
                }
                mediaPlayer={<video ref={playerRef} muted />}
                episodeList={EPISODES.map((number) => (
                    <p key={number} id={`episode-${number}`}>
                        {view} {number}
                    </p>
                ))}
                episodes={EPISODES}
                currentEpisodeNumber={episode}
                {...layout}
            />
        </>
    )
}

const pass = (time: number) => act(() => vi.advanceTimersByTimeAsync(time))
const click = (name: string) => fireEvent.click(screen.getByRole("button", { name }))

test("offers to update the progress near the end of each episode that the user hasn't watched before", async () => {
    vi.spyOn(HTMLMediaElement.prototype, "duration", "get").mockReturnValue(1000)
    const { rerender } = await renderOnTestPage(<Page episode={1} />)
    const isOfferedAt = async (time: number) => {
        const video = document.querySelector("video") as HTMLVideoElement
        video.currentTime = time
        await pass(1000)
        return screen.queryByText("Update progress") !== null
    }
    expect(await isOfferedAt(900)).toBe(false)
    rerender(<Page episode={2} />)
    expect([await isOfferedAt(100), await isOfferedAt(900)]).toEqual([false, true])
    click("Update progress")
    await pass(1000)
    const request = { episodeNumber: 2, mediaId: 7, totalEpisodes: 12, malId: 21 }
    expect(server.events).toContain(`POST /library/anime-entry/update-progress ${JSON.stringify(request)}`)
    expect(await isOfferedAt(950)).toBe(false)
    rerender(<Page episode={3} />)
    expect([await isOfferedAt(100), await isOfferedAt(900)]).toEqual([false, true])
    rerender(<Page episode={2} />)
    expect(await isOfferedAt(100)).toBe(false)
})

test("the buttons above the player change the layout and the list, and lead back to the anime", async () => {
    const { unmount } = await renderOnTestPage(<Page episode={2} />)
    click("Switch to grid view")
    screen.getByText("grid 1")
    click("Switch to list view")
    screen.getByText("list 1")
    expect(screen.getByRole("link", { name: "Back to the anime" }).getAttribute("href")).toBe("/entry?id=7")

    click("Theater mode")
    unmount()
    await renderOnTestPage(<Page episode={2} hideBackButton />)
    expect(screen.queryByRole("link")).toBeNull()
    click("Leave theater mode")
    screen.getByRole("button", { name: "Theater mode" })
})

test("scrolls to the player of a requested episode, and then to the episode in the list", async () => {
    vi.stubGlobal("innerWidth", 1600)
    const tops: Record<string, number> = { "episode-2": 500, "episode-3": 700, player: 2000 }
    vi.spyOn(Element.prototype, "getBoundingClientRect").mockImplementation(function (this: Element) {
        const name = this.firstElementChild?.matches("video") ? "player" : this.id
        return new DOMRect(0, tops[name] ?? 100, 300, 200)
    })
    const { rerender } = await renderOnTestPage(<Page episode={2} requestedEpisode={2} />)
    const scrolls: unknown[] = []
    const note = (scrolled: string) => (options: unknown) =>
        void scrolls.push([scrolled, (options as ScrollToOptions).top])
    vi.spyOn(window, "scrollTo").mockImplementation(note("page"))
    vi.spyOn(Element.prototype, "scrollTo").mockImplementation(note("list"))
    Element.prototype.scrollIntoView = () => void scrolls.push("player")
    await pass(1000)
    rerender(<Page episode={3} />)
    await pass(1000)
    rerender(<Page episode={3} episodes={[]} />)
    await pass(1000)
    expect(scrolls).toEqual(["player", ["page", 80], ["list", 380], ["page", 80], ["list", 580], ["list", 580]])
})

test("makes the list as high as the player next to it", async () => {
    vi.stubGlobal(
        "ResizeObserver",
        class {
            constructor(readonly observe: () => void) {}
            disconnect() {}
            unobserve() {}
        },
    )
    vi.spyOn(HTMLElement.prototype, "offsetHeight", "get").mockReturnValue(480)
    await renderOnTestPage(<Page episode={2} />)
    const layout = document.querySelector<HTMLElement>("[data-vc-element=inline-layout-container]")
    expect(layout?.style.getPropertyValue("--player-height")).toBe("480px")
})
