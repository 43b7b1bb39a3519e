import {
    type AnyRoute,
    createMemoryHistory,
    createRootRoute,
    createRoute,
    createRouter,
    Outlet,
    RouterProvider,
} from "@tanstack/react-router"
import { act, render } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { appStore } from "../state/app-store"
import { navigationPreloadModeAtom } from "../state/navigation-preload"
import { serverStatusAtom } from "../state/server-status"
import { prefetchEntryFromHref } from "./entry-prefetcher"
import { type AppRouter, usePathname, useRouter, useSearchParams } from "./router"

vi.mock("./entry-prefetcher")

let router: AppRouter

beforeEach(() => {
    vi.spyOn(window, "scrollTo").mockReturnValue()
})

afterEach(() => {
    appStore.set(navigationPreloadModeAtom, "default")
    appStore.set(serverStatusAtom, undefined)
    vi.mocked(prefetchEntryFromHref).mockClear()
    vi.restoreAllMocks()
})

function Page() {
    router = useRouter()
    return `${usePathname()} ${useSearchParams()}`
}

function openPage(address: string) {
    return openTree(createRootRoute({ component: Page, notFoundComponent: () => null }), address)
}

function Layout() {
    return (
        <>
            layout {`${useSearchParams()}`} <Outlet />
        </>
    )
}

async function openTree(routeTree: AnyRoute, address: string) {
    const history = createMemoryHistory({ initialEntries: [address] })
    const { container } = await act(async () =>
        render(<RouterProvider router={createRouter({ routeTree, history })} />),
    )
    vi.mocked(window.scrollTo).mockClear()
    return { history, container }
}

test.each([
    { address: "/entry?id=21&tab=episodes", href: "/entry?id=21&tab=episodes", text: "/entry id=21&tab=episodes" },
    { address: "/manga", href: "/manga", text: "/manga " },
    { address: "?tab=ui", href: "/settings?tab=ui", text: "/settings tab=ui" },
    { address: "/auth/callback#access_token=a.b", href: "/auth/callback#access_token=a.b", text: "/auth/callback " },
])("from /settings?old=1, $address leads to $href", async ({ address, href, text }) => {
    const { history, container } = await openPage("/settings?old=1")
    await act(async () => router.push(address))
    expect(history.location.href).toBe(href)
    expect(container.textContent).toBe(text)
})

test("going back and forward skips a history entry that was replaced", async () => {
    const { history } = await openPage("/")
    await act(async () => router.push("/manga"))
    await act(async () => router.replace("/lists"))
    await act(async () => router.back())
    expect(history.location.href).toBe("/")
    await act(async () => router.forward())
    expect(history.location.href).toBe("/lists")
})

test.each([
    { address: "/manga", options: undefined, jumps: 1 },
    { address: "/auth/callback#access_token=a", options: undefined, jumps: 1 },
    { address: "/manga", options: { scroll: false }, jumps: 0 },
    { address: "/manga", options: { resetScroll: false }, jumps: 0 },
    { address: "/manga", options: { resetScroll: true, scroll: false }, jumps: 1 },
])(
    "opening $address with the options $options scrolls to the top $jumps times",
    async ({ address, options, jumps }) => {
        await openPage("/")
        await act(async () => router.push(address, options))
        expect(window.scrollTo).toHaveBeenCalledTimes(jumps)
    },
)

test.each([
    { mode: "default", isSimulated: false, warms: true },
    { mode: "disable", isSimulated: false, warms: false },
    { mode: "faster", isSimulated: true, warms: false },
] as const)(
    "with the preload mode $mode and isSimulated $isSimulated, opening an entry prefetches its data: $warms",
    async (preload) => {
        appStore.set(navigationPreloadModeAtom, preload.mode)
        appStore.set(serverStatusAtom, { user: { isSimulated: preload.isSimulated } })
        await openPage("/")
        await act(async () => router.push("/entry?id=21"))
        expect(vi.mocked(prefetchEntryFromHref).mock.calls).toEqual(preload.warms ? [["/entry?id=21"]] : [])
    },
)

test("omits search parameters that are null, and returns the others as text", async () => {
    const { container } = await openPage("/search?b=true&a=null&year=2024")
    expect(container.textContent).toBe("/search b=true&year=2024")
})

test("while the next page loads, the current page keeps its search parameters, and the layout gets the new ones", async () => {
    const root = createRootRoute({ component: Layout })
    const settings = createRoute({ getParentRoute: () => root, path: "/settings", component: Page })
    let finishLoading = () => {}
    const entry = createRoute({
        getParentRoute: () => root,
        path: "/entry",
        component: Page,
        loader: () =>
            new Promise<void>((resolve) => {
                finishLoading = resolve
            }),
    })
    const { container } = await openTree(root.addChildren([settings, entry]), "/settings?x=1")
    await act(async () => router.push("/entry?tab=episodes"))
    expect(container.textContent).toBe("layout tab=episodes /entry x=1")
    await act(async () => finishLoading())
    expect(container.textContent).toBe("layout tab=episodes /entry tab=episodes")
})
