/*
 * Renders the whole header with theme settings from the global store and finds its parts by their
 * data attributes. The first test checks how the settings change the banner, the second what
 * scrolling changes.
 */
import { fireEvent, render } from "@testing-library/react"
import { afterEach, expect, test, vi } from "vitest"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { MediaPageHeader } from "./media-page-header"
import { MediaPageHeaderDetailsContainer } from "./media-page-header-details-container"

// The store and the stubbed `scrollY` are shared by the tests in this file, so both are reset.
// Otherwise, the settings or the scroll position of one test would carry over to the next.
afterEach(() => {
    appStore.set(serverStatusAtom, undefined)
    vi.unstubAllGlobals()
})

test.each([
    { settings: {}, picture: "plain", isRepeatedBehindPage: false },
    { settings: { mediaPageBannerType: "blur" }, picture: "blurred", isRepeatedBehindPage: false },
    { settings: { mediaPageBannerType: "dim" }, picture: "dimmed", isRepeatedBehindPage: false },
    { settings: { mediaPageBannerType: "hide" }, picture: "missing", isRepeatedBehindPage: false },
    { settings: { enableMediaPageBlurredBackground: true }, picture: "plain", isRepeatedBehindPage: true },
])(
    "with the settings $settings, the banner is $picture, and also fills the background: $isRepeatedBehindPage",
    ({ settings, picture, isRepeatedBehindPage }) => {
        // The settings have to be in the store before rendering, because the header reads them
        // from there and not from its properties.
        appStore.set(serverStatusAtom, { themeSettings: settings })
        const { container } = render(<MediaPageHeader backgroundImage="banner.png">Saltbridge</MediaPageHeader>)
        const part = (name: string) => container.querySelector(`[data-media-page-header-${name}]`)
        const image = part("banner-image")
        // Sends the load event by hand instead of waiting for a real picture. With the type "hide"
        // there is no image element to send it to.
        if (image) fireEvent.load(image)
        const isDimmed = image?.classList.contains("opacity-30")
        const look = part("banner-blur") ? "blurred" : isDimmed ? "dimmed" : "plain"
        expect(image ? look : "missing").toBe(picture)
        expect(!!part("blurred-background-image")).toBe(isRepeatedBehindPage)
    },
)

test("after scrolling down, the banner and the details have faded, and the blurred background is visible", () => {
    appStore.set(serverStatusAtom, { themeSettings: { enableMediaPageBlurredBackground: true } })
    const { container } = render(
        <MediaPageHeader backgroundImage="banner.png">
            <MediaPageHeaderDetailsContainer>Saltbridge</MediaPageHeaderDetailsContainer>
        </MediaPageHeader>,
    )
    const part = (name: string) => container.querySelector(`[data-media-page-header-${name}]`) as HTMLElement
    // Reads the elements anew at each call, so the same function describes the header before and
    // after scrolling.
    const look = () => ({
        bannerOpacity: part("banner").style.opacity,
        hasBackground: !part("blurred-background").classList.contains("opacity-0"),
        hasFadedDetails: part("details-container").classList.contains("lg:opacity-10"),
    })
    expect(look()).toEqual({ bannerOpacity: "1", hasBackground: false, hasFadedDetails: false })
    // 500 is past the limits of both parts: 100 for the banner and its background, 400 for the
    // details. Changing the value alone notifies nobody, so the scroll event has to follow.
    vi.stubGlobal("scrollY", 500)
    fireEvent.scroll(window)
    expect(look()).toEqual({ bannerOpacity: "0", hasBackground: true, hasFadedDetails: true })
})
