import { act, render } from "@testing-library/react"
import { createStore, Provider } from "jotai"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { serverStatusAtom } from "@/core/state/server-status"
import { LibraryHeader } from "./library-header"
import { getLibraryHeaderImage, libraryHeaderEpisodeAtom, libraryHeaderImageAtom } from "./library-header-state"

beforeEach(() => void vi.useFakeTimers())
afterEach(() => {
    vi.useRealTimers()
    vi.unstubAllGlobals()
})

const withBanner = { id: 1, bannerImage: "banner.png", coverImage: { extraLarge: "cover-1.png" } }
const withCover = { id: 2, coverImage: { extraLarge: "cover-2.png" } }

function showHeader(themeSettings = {}) {
    const store = createStore()
    store.set(serverStatusAtom, { themeSettings })
    const list = [{ baseAnime: withBanner }, { baseAnime: withCover }]
    const { container } = render(
        <Provider store={store}>
            <LibraryHeader list={list} />
        </Provider>,
    )
    return {
        show: (anime: typeof withCover) => act(() => store.set(libraryHeaderImageAtom, getLibraryHeaderImage(anime))),
        picture: () => container.querySelector("[data-library-header-banner-image]")?.getAttribute("src"),
        opacity: () =>
            /opacity-\d+/.exec(container.querySelector("[data-library-header-image-container]")?.className ?? "")?.[0],
        animeId: () => store.get(libraryHeaderEpisodeAtom)?.baseAnime?.id,
    }
}

const pass = (time: number) => act(() => void vi.advanceTimersByTime(time))

test("fades out the old image before showing a new one, unless the image changes again during the fade", () => {
    const { show, picture, animeId } = showHeader()
    show(withBanner)
    pass(599)
    expect(picture()).toBeUndefined()
    pass(1)
    expect([picture(), animeId()]).toEqual(["banner.png", 1])

    show(withCover)
    expect(picture()).toBe("banner.png")
    pass(300)
    show({ id: 3, coverImage: { extraLarge: "cover-3.png" } })
    expect([picture(), animeId()]).toEqual(["cover-3.png", undefined])
})

test.each([
    ["default", withCover, 0, undefined],
    ["dim", withCover, 0, undefined],
    ["hide", withBanner, 0, "opacity-15"],
    ["hide-when-unavailable", withBanner, 0, undefined],
    ["hide-when-unavailable", withCover, 0, "opacity-15"],
    ["default", withBanner, 101, "opacity-5"],
    ["hide", withBanner, 101, "opacity-5"],
])("sets the opacity of banners of type %s", (mediaPageBannerType, anime, scrollY, opacity) => {
    vi.stubGlobal("scrollY", scrollY)
    const header = showHeader({ mediaPageBannerType })
    header.show(anime)
    pass(600)
    expect(header.opacity()).toBe(opacity)
})
