import { act, cleanup, fireEvent, render, screen } from "@testing-library/react"
import { afterEach, expect, test, vi } from "vitest"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { EpisodeGridItem, type EpisodeGridItemProps } from "./episode-grid-item"
import { unhiddenSpoilerMediaAtom } from "./spoiler-hiding"

afterEach(() => {
    appStore.set(serverStatusAtom, undefined)
    appStore.set(unhiddenSpoilerMediaAtom, {})
})

function showItem(props: Partial<EpisodeGridItemProps>, themeSettings = {}) {
    appStore.set(serverStatusAtom, { themeSettings, settings: { library: { enableWatchContinuity: true } } })
    const media = { id: 21, coverImage: { large: "cover.png" } }
    const { container } = render(<EpisodeGridItem media={media} title="Episode 4" {...props} />)
    const part = (name: string) => container.querySelector(`[data-episode-grid-item${name}]`)
    return { part, texts: part("-content")?.textContent }
}

test.each([
    { props: {}, texts: "Episode 4" },
    { props: { episodeTitle: "Episode 4", length: 23 }, texts: "Episode 4 23m" },
    {
        props: { isInvalid: true, episodeTitle: "The ferryman`s toll", description: "It`s due.", fileName: "4.mkv" },
        texts: " UnidentifiedEpisode 4The ferryman's tollIt's due.4.mkv",
    },
    {
        props: { description: "It is due.", fileName: "4.mkv" },
        theme: { hideEpisodeCardDescription: true, hideDownloadedEpisodeCardFilename: true },
        texts: "Episode 4",
    },
])("shows $texts", ({ props, theme, texts }) => {
    expect(showItem(props, theme).texts).toBe(texts)
})

test.each([
    { props: {}, isDimmed: false, showsProgress: true },
    { props: { isWatched: true }, isDimmed: true, showsProgress: false },
    { props: { isWatched: true, isSelected: true }, isDimmed: false, showsProgress: false },
])(
    "dims watched episodes that aren't selected, and shows a progress bar only for unwatched ones: $props",
    ({ props, isDimmed, showsProgress }) => {
        const { part } = showItem({ image: "still.png", percentageComplete: 40, ...props })
        const picture = part("-image") as HTMLElement
        fireEvent.load(picture)
        expect(picture.classList.contains("opacity-25")).toBe(isDimmed)
        expect(part("-progress-bar-container") !== null).toBe(showsProgress)
        expect(part("-image-container")?.getAttribute("aria-description") === "Watched").toBe("isWatched" in props)
    },
)

test.each([
    [5, false],
    [6, true],
])(
    "over a background image with an opacity of %s percent, the item has its own background color: %s",
    (opacity, hasPanel) => {
        const { part } = showItem(
            {},
            { libraryScreenCustomBackgroundImage: "sea.png", libraryScreenCustomBackgroundOpacity: opacity },
        )
        expect(part("")?.classList.contains("bg-background")).toBe(hasPanel)
    },
)

test("is clickable only on its image, by mouse and by keyboard, and only if it isn't disabled", () => {
    const play = vi.fn()
    expect(showItem({ onClick: play, disabled: true }).part("")?.hasAttribute("inert")).toBe(true)
    cleanup()
    const { part } = showItem({ onClick: play })
    expect(part("")?.hasAttribute("inert")).toBe(false)
    expect(part("-image")?.getAttribute("src")).toBe("cover.png")
    const button = screen.getByRole("button", { name: "Episode 4" })
    fireEvent.click(button)
    fireEvent.keyDown(button, { key: "Enter" })
    expect(play).toHaveBeenCalledTimes(2)
    fireEvent.click(part("-content") as Element)
    expect(play).toHaveBeenCalledTimes(2)
})

test("blurs the parts of an episode that the user hides as spoilers, unless the user reveals them for the anime", () => {
    const { part } = showItem(
        { image: "still.png", episodeTitle: "The end", description: "It sinks.", fileName: "4.mkv", episodeNumber: 4 },
        { hideAnimeSpoilers: true },
    )
    expect(part("-image")?.getAttribute("src")).toBe("still.png")
    expect(part("-image")?.classList.contains("blur-2xl")).toBe(true)
    expect(part("-episode-title")?.classList.contains("blur-sm")).toBe(true)
    expect(part("-episode-description")?.classList.contains("blur-sm")).toBe(true)
    expect(part("-filename")?.classList.contains("invisible")).toBe(true)

    act(() => appStore.set(unhiddenSpoilerMediaAtom, { 21: true }))
    expect(part("-episode-title")?.classList.contains("blur-sm")).toBe(false)
})
