import { act, fireEvent, render, screen } from "@testing-library/react"
import { afterEach, expect, test } from "vitest"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { appStore } from "@/core/state/app-store"
import { mediaPreviewModalAtom } from "@/entry/preview/media-preview-modal-state"
import { SpotlightBanner } from "./spotlight-banner"
import { SpotlightDetails } from "./spotlight-details"

afterEach(() => appStore.set(mediaPreviewModalAtom, undefined))

const coverImage = { large: "large.png", extraLarge: "cover.png" }

test.each([
    { customPicture: "mine.png", media: { bannerImage: "banner.png", coverImage }, picture: "mine.png" },
    { media: { bannerImage: "banner.png", coverImage }, picture: "banner.png" },
    { media: { coverImage }, picture: "cover.png" },
])("the banner shows $picture", ({ picture, ...props }) => {
    const { container } = render(<SpotlightBanner isTransitioning={false} shouldBlurBanner={false} {...props} />)
    const image = container.querySelector("img") as HTMLImageElement
    fireEvent.load(image)
    expect(image.getAttribute("src")).toBe(picture)
    expect(image.closest(".opacity-0, .opacity-5")).toBeNull()
})

test.each([
    ["anime", "/entry?id=7"],
    ["manga", "/manga/entry?id=7"],
] as const)("the details of a selected %s link to its page and open its preview", async (type, page) => {
    const media = {
        id: 7,
        title: { userPreferred: "Saltbridge" },
        coverImage,
        genres: ["Drama", "Mystery"],
        description: "A <i>quiet</i> town.",
        meanScore: 84,
        nextAiringEpisode: { airingAt: 1_700_000_000 },
    }
    await renderOnTestPage(<SpotlightDetails media={media} type={type} isLeaving={false} onHoverChange={() => {}} />)
    for (const text of ["Drama · Mystery", "A quiet town.", "8.4", "Releasing now"])
        expect(screen.getByText(text)).toBeTruthy()
    expect(screen.getAllByRole("link").map((link) => link.getAttribute("href"))).toEqual([page, page])
    await act(async () => fireEvent.click(screen.getByRole("button", { name: "Preview" })))
    expect(appStore.get(mediaPreviewModalAtom)).toEqual({ mediaId: 7, type })
})
