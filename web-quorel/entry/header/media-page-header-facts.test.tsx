import { fireEvent, render } from "@testing-library/react"
import type { ComponentProps } from "react"
import { afterEach, expect, test, vi } from "vitest"
import type { EntryListData, EntryType } from "@/core/records/list-entry"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { MediaPageHeader } from "./media-page-header"
import { MediaPageHeaderDate } from "./media-page-header-date"
import { MediaPageHeaderDetailsContainer } from "./media-page-header-details-container"
import { MediaPageHeaderListBadges, MediaPageHeaderListStatus } from "./media-page-header-list-state"

afterEach(() => {
    appStore.set(serverStatusAtom, undefined)
    vi.unstubAllGlobals()
})

const april = { year: 2024, month: 4 }

test.each<[string, ComponentProps<typeof MediaPageHeaderDate>]>([
    ["Apr 2024 - SpringReleasing", { startDate: april, season: "SPRING", status: "RELEASING" }],
    ["Apr 2024Not yet released", { startDate: april, status: "NOT_YET_RELEASED" }],
    ["Jan 2024", { startDate: { year: 2024, month: null }, status: "FINISHED" }],
    ["", { startDate: { month: 4 }, season: "SPRING", status: "RELEASING" }],
])("shows the release as %j", (text, release) => {
    expect(render(<MediaPageHeaderDate {...release} />).container.textContent).toBe(text)
})

test.each<[string, EntryType, EntryListData | undefined]>([
    ["Watching", "anime", { status: "CURRENT" }],
    ["Reading2", "manga", { status: "CURRENT", repeat: 2 }],
    ["Completed", "anime", { status: "COMPLETED", repeat: 0 }],
    ["1", "anime", { repeat: 1 }],
    ["", "anime", undefined],
])("shows the list status as %j", (text, type, listData) => {
    expect(render(<MediaPageHeaderListStatus type={type} listData={listData} />).container.textContent).toBe(text)
})

test.each<[string, boolean, ComponentProps<typeof MediaPageHeaderListBadges>]>([
    ["8.512/12", false, { score: 85, progress: 12, progressTotal: 12 }],
    ["6/13", true, { score: 0, progress: 6, progressTotal: 13 }],
    ["0/-", true, { progressTotal: 0 }],
])("shows the badges as %j, and fades the total: %s", (text, isTotalFaint, badges) => {
    const { container } = render(<MediaPageHeaderListBadges {...badges} />)
    const total = container.querySelector("[data-media-page-header-progress-total]")
    expect([container.textContent, total?.classList.contains("opacity-60")]).toEqual([text, isTotalFaint])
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
        appStore.set(serverStatusAtom, { themeSettings: settings })
        const { container } = render(<MediaPageHeader backgroundImage="banner.png">Saltbridge</MediaPageHeader>)
        const part = (name: string) => container.querySelector(`[data-media-page-header-${name}]`)
        const image = part("banner-image")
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
    const look = () => ({
        bannerOpacity: part("banner").style.opacity,
        hasBackground: !part("blurred-background").classList.contains("opacity-0"),
        hasFadedDetails: part("details-container").classList.contains("lg:opacity-10"),
    })
    expect(look()).toEqual({ bannerOpacity: "1", hasBackground: false, hasFadedDetails: false })
    vi.stubGlobal("scrollY", 500)
    fireEvent.scroll(window)
    expect(look()).toEqual({ bannerOpacity: "0", hasBackground: true, hasFadedDetails: true })
})
