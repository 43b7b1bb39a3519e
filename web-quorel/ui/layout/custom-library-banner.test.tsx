import { act, render } from "@testing-library/react"
import { createStore, Provider } from "jotai"
import { afterEach, expect, test, vi } from "vitest"
import { serverStatusAtom } from "@/core/state/server-status"
import { CustomLibraryBanner, type CustomLibraryBannerProps } from "./custom-library-banner"

afterEach(() => {
    vi.unstubAllGlobals()
})

const IMAGE = { libraryScreenCustomBannerImage: "banner.png" }

function renderBanner(themeSettings: Record<string, unknown>, props: CustomLibraryBannerProps = {}) {
    const store = createStore()
    store.set(serverStatusAtom, { themeSettings })
    const { container } = render(
        <Provider store={store}>
            <CustomLibraryBanner {...props} />
        </Provider>,
    )
    const part = (name: string) => container.querySelector<HTMLElement>(`[data-custom-library-banner-${name}]`)
    return { banner: part("container"), spacer: part("top-spacer"), image: part("image") }
}

test.each<[string, Record<string, unknown>, CustomLibraryBannerProps, { banner: boolean; spacer: boolean }]>([
    ["a theme without a banner image", {}, {}, { banner: false, spacer: false }],
    ["a regular page", IMAGE, {}, { banner: true, spacer: true }],
    ["a library with a dynamic banner", IMAGE, { isLibraryScreen: true }, { banner: false, spacer: false }],
    [
        "a library with a custom banner",
        { ...IMAGE, libraryScreenBannerType: "custom" },
        { isLibraryScreen: true },
        { banner: true, spacer: true },
    ],
    [
        "the home screen",
        { ...IMAGE, libraryScreenBannerType: "custom" },
        { isLibraryScreen: true, isHomeScreen: true },
        { banner: true, spacer: false },
    ],
    ["a discrete banner", IMAGE, { discrete: true }, { banner: true, spacer: false }],
    [
        "a discrete banner on a page with a background image",
        { ...IMAGE, libraryScreenCustomBackgroundImage: "page.png" },
        { discrete: true },
        { banner: false, spacer: false },
    ],
])("renders the expected banner and spacer for %s", (_, themeSettings, props, expected) => {
    const { banner, spacer } = renderBanner(themeSettings, props)
    expect({ banner: !!banner, spacer: !!spacer }).toEqual(expected)
})

test.each([
    [50, "0.5"],
    [0, "1"],
])("converts an opacity of %s %% to %s", (libraryScreenCustomBannerOpacity, opacity) => {
    expect(renderBanner({ ...IMAGE, libraryScreenCustomBannerOpacity }).image?.style.opacity).toBe(opacity)
})

test("fades the banner while the page is scrolled by more than 100 pixels", () => {
    const { banner } = renderBanner(IMAGE)
    const scrollTo = (position: number) => {
        vi.stubGlobal("scrollY", position)
        act(() => void window.dispatchEvent(new Event("scroll")))
    }
    scrollTo(101)
    expect(banner?.classList).toContain("opacity-5")
    scrollTo(100)
    expect(banner?.classList).not.toContain("opacity-5")
})
