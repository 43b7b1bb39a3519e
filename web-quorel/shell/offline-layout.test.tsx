import { QueryClientProvider } from "@tanstack/react-query"
import {
    createMemoryHistory,
    createRootRoute,
    createRoute,
    createRouter,
    Outlet,
    RouterProvider,
} from "@tanstack/react-router"
import { act, render } from "@testing-library/react"
import { expect, test, vi } from "vitest"
import { queryClient } from "@/core/state/query-client"
import { OfflineLayout } from "./offline-layout"

vi.mock("./page-frame", () => ({ PageFrame: ({ children }: { children: string }) => children }))
vi.mock("./listeners/use-invalidate-queries-listener")

const drawHome = vi.fn(() => null)

async function open(address: string) {
    vi.spyOn(window, "scrollTo").mockReturnValue()
    const component = () => (
        <OfflineLayout>
            The page
            <Outlet />
        </OfflineLayout>
    )
    const root = createRootRoute({ component, notFoundComponent: () => null })
    const home = createRoute({ getParentRoute: () => root, path: "/", component: drawHome })
    const history = createMemoryHistory({ initialEntries: [address] })
    const router = createRouter({ routeTree: root.addChildren([home]), history })
    const { container } = await act(async () =>
        render(
            <QueryClientProvider client={queryClient}>
                <RouterProvider router={router} />
            </QueryClientProvider>,
        ),
    )
    return { history, container }
}

test.each([
    ["/", "/offline"],
    ["/manga/entry", "/offline"],
    ["/settings", "/settings"],
    ["/offline/entry/anime", "/offline/entry/anime"],
])("in offline mode, %s opens %s", async (start, end) => {
    const { history, container } = await open(start)
    expect(history.location.pathname).toBe(end)
    expect(container.textContent).toBe("The page")
    expect(drawHome).not.toHaveBeenCalled()
})

test("redirects each time the user opens a page that isn't available offline", async () => {
    const { history, container } = await open("/settings")
    for (const page of ["/lists", "/discover"]) {
        await act(async () => history.push(page))
        expect(history.location.pathname).toBe("/offline")
        expect(container.textContent).toBe("The page")
    }
})
