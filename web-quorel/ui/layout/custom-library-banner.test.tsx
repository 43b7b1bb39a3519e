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
    ["no picture", {}, {}, { banner: false, spacer: false }],
    ["a page", IMAGE, {}, { banner: true, spacer: true }],
    ["a dynamic library", IMAGE, { isLibraryScreen: true }, { banner: false, spacer: false }],
    [
        "a library with its own banner",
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
    ["a discrete one", IMAGE, { discrete: true }, { banner: true, spacer: false }],
    [
        "a discrete one over a page background",
        { ...IMAGE, libraryScreenCustomBackgroundImage: "page.png" },
        { discrete: true },
        { banner: false, spacer: false },
    ],
])("%s", (_, themeSettings, props, expected) => {
    const { banner, spacer } = renderBanner(themeSettings, props)
    expect({ banner: !!banner, spacer: !!spacer }).toEqual(expected)
})

test.each([
    [50, "0.5"],
    [0, "1"],
])("an opacity of %s %% is %s", (libraryScreenCustomBannerOpacity, opacity) => {
    expect(renderBanner({ ...IMAGE, libraryScreenCustomBannerOpacity }).image?.style.opacity).toBe(opacity)
})

test("the banner fades while the page is scrolled", () => {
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
