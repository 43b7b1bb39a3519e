import { createMemoryHistory, createRootRoute, createRoute, createRouter, RouterProvider } from "@tanstack/react-router"
import { act, fireEvent, render, screen } from "@testing-library/react"
import { createRef } from "react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { prefetchEntryFromHref } from "@/core/navigation/entry-prefetcher"
import { appStore } from "@/core/state/app-store"
import { type NavigationPreloadMode, navigationPreloadModeAtom } from "@/core/state/navigation-preload"
import { serverStatusAtom } from "@/core/state/server-status"
import { mockIntersectionObserver } from "@/ui/foundation/mock-intersection-observer"
import { AppLink, type AppLinkProps } from "./app-link"

vi.mock("@/core/navigation/entry-prefetcher")

const warmUps = vi.mocked(prefetchEntryFromHref)

beforeEach(() => {
    vi.useFakeTimers()
    vi.spyOn(window, "scrollTo").mockReturnValue()
})

afterEach(() => {
    appStore.set(navigationPreloadModeAtom, "default")
    appStore.set(serverStatusAtom, undefined)
    warmUps.mockClear()
    vi.unstubAllGlobals()
    vi.restoreAllMocks()
    vi.useRealTimers()
})

async function showLink(props: AppLinkProps) {
    const history = createMemoryHistory({ initialEntries: ["/settings?old=1"] })
    const RootRoute = createRootRoute({
        component: () => <AppLink {...props}>Open</AppLink>,
        notFoundComponent: () => null,
    })
    const routeTree = RootRoute.addChildren([createRoute({ getParentRoute: () => RootRoute, path: "/settings" })])
    const view = await act(async () => render(<RouterProvider router={createRouter({ routeTree, history })} />))
    return { history, link: screen.getByText("Open"), ...view }
}

test.each([
    { href: "/entry?id=21&tab=episodes", leadsTo: "/entry?id=21&tab=episodes" },
    { href: "/entry?id=007&id=8&q=", leadsTo: "/entry?id=8&q=" },
    { href: "/manga", leadsTo: "/manga" },
    { href: "?tab=ui", leadsTo: "/settings?tab=ui" },
    { href: "/manga#top", leadsTo: "/manga#top" },
])("$href navigates to $leadsTo without a reload", async ({ href, leadsTo }) => {
    const { history, link } = await showLink({ href })
    expect(link.getAttribute("href")).toBe(leadsTo)
    await act(async () => link.click())
    expect(history.location.href).toBe(leadsTo)
})

test.each([{ href: "https://example.org/entry?id=1" }, { href: "mailto:a@b.c" }, { href: undefined }])(
    "$href is a plain anchor and preloads nothing",
    async ({ href }) => {
        const { link } = await showLink({ href })
        expect(link.getAttribute("href")).toBe(href ?? null)
        fireEvent.mouseDown(link)
        expect(warmUps).not.toHaveBeenCalled()
    },
)

test.each([
    { mode: "default", hoverDelay: 350, focus: 1, press: 1 },
    { mode: "faster", hoverDelay: 100, focus: 1, press: 1 },
    { mode: "viewport", hoverDelay: undefined, focus: 0, press: 1 },
    { mode: "disable", hoverDelay: undefined, focus: 0, press: 0 },
] as const)("mode $mode preloads the entry after the expected events", async ({ mode, hoverDelay, focus, press }) => {
    appStore.set(navigationPreloadModeAtom, mode)
    const { link } = await showLink({ href: "/entry?id=21", bypassEntryPreloadBudget: true })

    function count(act: () => void): number {
        warmUps.mockClear()
        act()
        return warmUps.mock.calls.length
    }

    fireEvent.mouseEnter(link)
    expect(count(() => vi.advanceTimersByTime((hoverDelay ?? 1000) - 1))).toBe(0)
    expect(count(() => vi.advanceTimersByTime(1))).toBe(hoverDelay ? 1 : 0)
    expect(count(() => fireEvent.focus(link))).toBe(focus)
    expect(count(() => fireEvent.touchStart(link))).toBe(press)
    expect(count(() => fireEvent.mouseDown(link))).toBe(press)
    if (press) expect(warmUps).toHaveBeenCalledWith("/entry?id=21", { bypassBudget: true })
})

test("preloads nothing after a short hover, and only once after a press", async () => {
    const onMouseEnter = vi.fn()
    const { link, unmount } = await showLink({ href: "/entry?id=21", onMouseEnter })
    fireEvent.mouseEnter(link)
    fireEvent.mouseLeave(link)
    vi.runAllTimers()
    expect(warmUps).not.toHaveBeenCalled()

    fireEvent.mouseEnter(link)
    fireEvent.mouseDown(link)
    vi.runAllTimers()
    expect(warmUps).toHaveBeenCalledOnce()

    fireEvent.mouseEnter(link)
    unmount()
    vi.runAllTimers()
    expect(warmUps).toHaveBeenCalledOnce()
    expect(onMouseEnter).toHaveBeenCalledTimes(3)
})

test("if scrolling moves a link under the pointer, preloads it only if the pointer is still on it when scrolling ends", async () => {
    const { link } = await showLink({ href: "/entry?id=21" })
    const scrollFor = (time: number) => {
        for (let passed = 0; passed < time; passed += 50) {
            fireEvent.scroll(document)
            vi.advanceTimersByTime(50)
        }
    }

    fireEvent.mouseEnter(link)
    scrollFor(1000)
    fireEvent.mouseLeave(link)
    vi.runAllTimers()
    expect(warmUps).not.toHaveBeenCalled()

    fireEvent.mouseEnter(link)
    scrollFor(1000)
    expect(warmUps).not.toHaveBeenCalled()
    vi.runAllTimers()
    expect(warmUps).toHaveBeenCalledOnce()
})

test("preloads nothing for a simulated user", async () => {
    appStore.set(serverStatusAtom, { user: { isSimulated: true } })
    const { link } = await showLink({ href: "/entry?id=21" })
    fireEvent.mouseDown(link)
    expect(warmUps).not.toHaveBeenCalled()
})

test.each<{ mode: NavigationPreloadMode; warmEntryOnViewport: boolean; warms: number }>([
    { mode: "viewport", warmEntryOnViewport: false, warms: 1 },
    { mode: "default", warmEntryOnViewport: true, warms: 1 },
    { mode: "default", warmEntryOnViewport: false, warms: 0 },
    { mode: "disable", warmEntryOnViewport: true, warms: 0 },
])(
    "mode $mode with warmEntryOnViewport $warmEntryOnViewport preloads $warms times when the link becomes visible",
    async ({ mode, warmEntryOnViewport, warms }) => {
        const see = mockIntersectionObserver()
        appStore.set(navigationPreloadModeAtom, mode)
        await showLink({ href: "/entry?id=21", warmEntryOnViewport })
        see(false)
        expect(warmUps).not.toHaveBeenCalled()
        see(true)
        see(true)
        expect(warmUps).toHaveBeenCalledTimes(warms)
    },
)

test("preloads only links that are still visible when scrolling ends", async () => {
    const see = mockIntersectionObserver()
    await showLink({ href: "/entry?id=21", warmEntryOnViewport: true })

    fireEvent.scroll(document)
    see(true)
    see(false)
    vi.runAllTimers()
    expect(warmUps).not.toHaveBeenCalled()

    fireEvent.scroll(document)
    see(true)
    expect(warmUps).not.toHaveBeenCalled()
    vi.runAllTimers()
    expect(warmUps).toHaveBeenCalledOnce()
})

test.each([
    { resetScroll: undefined, jumps: 1 },
    { resetScroll: false, jumps: 0 },
])("with resetScroll $resetScroll, the new page scrolls to its top $jumps times", async ({ resetScroll, jumps }) => {
    const { link } = await showLink({ href: "/manga", resetScroll })
    vi.mocked(window.scrollTo).mockClear()
    await act(async () => link.click())
    expect(window.scrollTo).toHaveBeenCalledTimes(jumps)
})

test("sets the caller's ref to the anchor, for pages and for external URLs", async () => {
    for (const href of ["/manga", "https://example.org"]) {
        const ref = createRef<HTMLAnchorElement>()
        const { link, unmount } = await showLink({ href, ref })
        expect(ref.current).toBe(link)
        unmount()
    }
})
