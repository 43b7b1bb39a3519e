/*
 * Tests the whole header against a fake server: feed, slideshow, details, dots and trailer
 * together. The components talk to each other through atoms in `appStore`, which outlives each
 * render, so tests seed the header through it, read results from it and must leave it clean for
 * the next test. Tests of timing use fake timers and move them inside `act`, so that React has
 * rendered before the next check.
 */
import { act, fireEvent, screen, waitFor } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { appStore } from "@/core/state/app-store"
import { mediaPreviewModalAtom } from "@/entry/preview/media-preview-modal-state"
import { DiscoverPageHeader } from "./discover-page-header"
import {
    discoverHeaderFadingAtom,
    discoverHeaderHoveredAtom,
    discoverHeaderMediaAtom,
    discoverPageTypeAtom,
} from "./header-state"

const server = createFakeServer()

const anime = {
    id: 7,
    title: { userPreferred: "Ashbridge" },
    trailer: { id: "abc" },
    description: "Quiet.",
    episodes: 12,
}
/**
 * Left out by the anime feed because of its status, so it gets neither a slide nor a dot.
 */
const upcoming = { id: 6, status: "NOT_YET_RELEASED", title: { userPreferred: "Tidethread" } }
const other = { id: 8, title: { userPreferred: "Kites" } }
/**
 * Has the same id as the first anime, so only the type can tell their links and previews apart.
 */
const manga = { id: 7, title: { userPreferred: "Inkbound" } }

beforeEach(() => {
    server.replies = {
        "POST /anilist/list-anime": { Page: { media: [null, upcoming, anime, other] } },
        "POST /manga/anilist/list": { Page: { media: [manga] } },
    }
})
afterEach(() => {
    // The header keeps its media after unmounting, so without this the next test would start with
    // them instead of the placeholder.
    appStore.set(discoverHeaderMediaAtom, undefined)
    appStore.set(discoverHeaderFadingAtom, false)
})

const link = (name: string) => screen.getByRole("link", { name }).getAttribute("href")

test("after a switch to manga, keeps showing an anime until the manga have loaded", async () => {
    const { rerender } = await renderOnTestPage(<DiscoverPageHeader feed="anime" />)
    await waitFor(() => expect(link("Ashbridge")).toBe("/entry?id=7"))
    expect(screen.getByText("12 total episodes")).toBeTruthy()
    // Of the four entries in the reply, the null and the unreleased anime are dropped, which
    // leaves two slides.
    expect(screen.getAllByRole("button", { name: /^Go to slide/ })).toHaveLength(2)

    act(() => rerender(<DiscoverPageHeader feed="manga" />))
    expect(link("Ashbridge")).toBe("/entry?id=7")
    // The dots already belong to the manga feed, whose slide count is still 0.
    expect(screen.queryByRole("button", { name: /^Go to slide/ })).toBeNull()
    fireEvent.click(screen.getByRole("button", { name: "Preview" }))
    // The type comes from the displayed media, not from `feed`, which is already "manga" here.
    expect(appStore.get(mediaPreviewModalAtom)).toEqual({ mediaId: 7, type: "anime" })

    await waitFor(() => expect(link("Inkbound")).toBe("/manga/entry?id=7"))
    expect(server.events.at(-1)).toContain(`"countryOfOrigin":"JP"`)
    fireEvent.click(screen.getByRole("button", { name: "Preview" }))
    expect(appStore.get(mediaPreviewModalAtom)).toEqual({ mediaId: 7, type: "manga" })
    appStore.set(mediaPreviewModalAtom, undefined)
})

test("opens the slide of a clicked dot, and advances unless a link in the header has keyboard focus", async () => {
    // The interval must be faked too, because the slideshow advances with `setInterval`.
    vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout", "setInterval", "clearInterval"] })
    const pass = (time: number) => act(async () => void (await vi.advanceTimersByTimeAsync(time)))
    await renderOnTestPage(<DiscoverPageHeader feed="anime" />)
    await pass(100)
    expect(link("Ashbridge")).toBe("/entry?id=7")
    fireEvent.click(screen.getByRole("button", { name: "Go to slide 2" }))
    // Longer than the fade of 900 ms, at the end of which the media are replaced.
    await pass(1000)
    expect(link("Kites")).toBe("/entry?id=8")

    screen.getByRole("link", { name: "Kites" }).focus()
    // The click restarted the interval of 12 s, and 14 s have now passed since then. The tick at
    // 12 s was skipped because of the focus.
    await pass(13_000)
    expect(link("Kites")).toBe("/entry?id=8")
    screen.getByRole("link", { name: "Kites" }).blur()
    // Reaches 27 s after the click. The tick at 24 s finds no focus and fades from the second and
    // last slide back to the first.
    await pass(13_000)
    expect(link("Ashbridge")).toBe("/entry?id=7")
})

test("shows only the banner of the previous media if `feed` is missing", async () => {
    appStore.set(discoverHeaderMediaAtom, { type: "anime", media: anime })
    const { container } = await renderOnTestPage(<DiscoverPageHeader />)
    expect(container.querySelector("[data-discover-page-header]")).toBeTruthy()
    expect(screen.queryByRole("link")).toBeNull()
    // Without `feed`, no feed component is mounted, so neither list is requested.
    expect(server.events).toEqual([])
})

test("on the home screen, resets the discover page to its first tab", async () => {
    appStore.set(discoverPageTypeAtom, "schedule")
    const { unmount } = await renderOnTestPage(<DiscoverPageHeader feed="anime" />, "/discover")
    expect(appStore.get(discoverPageTypeAtom)).toBe("schedule")
    unmount()
    // The reset depends on the path alone: the tab becomes "anime" even though the header shows
    // manga.
    await renderOnTestPage(<DiscoverPageHeader feed="manga" />, "/")
    expect(appStore.get(discoverPageTypeAtom)).toBe("anime")
})

test("loads the trailer after a second of hovering over the details, and shows it a second after its page has loaded", async () => {
    vi.stubGlobal("desktopBridge", { localServer: { getPort: async () => 4100 } })
    const { container, unmount } = await renderOnTestPage(<DiscoverPageHeader feed="anime" />)
    const details = await waitFor(() => screen.getByText("Quiet.").closest("[data-media-id] > div") as Element)
    // Wait for the effects of the first render.
    await act(async () => {})
    // Only timeouts are faked, which covers both delays of the trailer. The slideshow's interval
    // isn't moved by `pass`.
    vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] })
    const pass = (time: number) => act(async () => void (await vi.advanceTimersByTimeAsync(time)))
    const trailer = () => container.querySelector("webview")
    // Call this only while the webview exists. Without one, the optional chain gives undefined and
    // the result is true.
    const isSeen = () => !trailer()?.parentElement?.className.includes("opacity-0")

    fireEvent.pointerEnter(details)
    await pass(999)
    expect(trailer()).toBeNull()
    await pass(1)
    expect(trailer()?.getAttribute("src")).toContain("banner_abc")
    // Starts the second delay. The webview is already mounted, but its parent stays transparent
    // for another 1000 ms.
    fireEvent(trailer() as Element, new Event("did-finish-load"))
    await pass(999)
    expect(isSeen()).toBe(false)
    await pass(1)
    expect(isSeen()).toBe(true)

    // Takes effect without a timer, because the trailer's id is dropped as soon as the pointer has
    // left.
    fireEvent.pointerLeave(details)
    expect(trailer()).toBeNull()

    fireEvent.pointerEnter(details)
    // Leaving reset the trailer's state, so the full second has to pass again.
    await pass(1000)
    fireEvent(trailer() as Element, new Event("did-fail-load"))
    expect(trailer()).toBeNull()

    // If the user leaves the page by clicking the title, there's no `pointerleave` event.
    unmount()
    expect(appStore.get(discoverHeaderHoveredAtom)).toBe(false)
})
