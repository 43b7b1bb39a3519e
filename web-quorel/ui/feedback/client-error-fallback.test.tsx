/*
 * Checks that an error shown in place of a page goes away again, by navigation or by Retry.
 * `openEntry` builds a small router whose `/entry` page throws while the shared `failure` is set,
 * with either an `ErrorBoundary` in the layout or the root route's `errorComponent` there to catch
 * it. The tests drive that router, or clear `failure` and click Retry, then look at the text on
 * screen. The order matters: `failure` must be cleared before the click, or the retried render
 * throws again.
 */
import {
    createRootRoute,
    createRoute,
    createRouter,
    lazyRouteComponent,
    Outlet,
    RouterProvider,
} from "@tanstack/react-router"
import { act, render, screen } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { queryClient } from "@/core/state/query-client"
import { ClientErrorFallback } from "./client-error-fallback"
import { ErrorBoundary } from "./error-boundary"

/**
 * Read at the time of each render or load, not when the routes are built, so a test can let the
 * same page succeed later by clearing it.
 */
let failure: Error | undefined

beforeEach(() => {
    // Set anew for each test, because some tests clear it.
    failure = new Error("No such entry")
    // React and the router may log errors that a boundary catches, which would clutter the test
    // output.
    vi.spyOn(console, "error").mockReturnValue()
    vi.spyOn(console, "warn").mockReturnValue()
})

afterEach(() => {
    vi.restoreAllMocks()
    // The browser history is shared by the tests in this file, so the URL is put back.
    window.history.replaceState(null, "", "/")
})

function Entry() {
    if (failure) throw failure
    return "The entry"
}

async function openEntry({ boundary }: { boundary: "layout" | "route" }) {
    // The router takes its first location from the browser, so the URL has to be set before the
    // router is created.
    window.history.replaceState(null, "", "/entry")
    const RootRoute = createRootRoute({
        component: () =>
            boundary === "layout" ? (
                <ErrorBoundary fallback={ClientErrorFallback}>
                    <Outlet />
                </ErrorBoundary>
            ) : (
                <Outlet />
            ),
        errorComponent: ClientErrorFallback,
    })
    const routeTree = RootRoute.addChildren([
        createRoute({ getParentRoute: () => RootRoute, path: "/entry", component: Entry }),
        createRoute({ getParentRoute: () => RootRoute, path: "/manga", component: () => "The manga" }),
        createRoute({
            getParentRoute: () => RootRoute,
            path: "/schedule",
            component: lazyRouteComponent(async () => {
                // Throwing in the async loader rejects its promise, which stands for a page whose
                // code can't be fetched.
                if (failure) throw failure
                return { default: () => "The schedule" }
            }),
        }),
    ])
    const router = createRouter({ routeTree })
    await act(async () => render(<RouterProvider router={router} />))
    return router
}

test.each(["layout", "route"] as const)(
    "an error caught by the %s disappears when the user navigates to another page",
    async (boundary) => {
        const router = await openEntry({ boundary })
        expect(screen.getByText("No such entry")).toBeTruthy()
        await act(async () => router.navigate({ to: "/manga" }))
        expect(screen.getByText("The manga")).toBeTruthy()
        expect(screen.queryByText("No such entry")).toBeNull()
    },
)

test("Retry renders the page again and invalidates all queries", async () => {
    const invalidateQueries = vi.spyOn(queryClient, "invalidateQueries")
    await openEntry({ boundary: "layout" })
    failure = undefined
    await userEvent.click(screen.getByRole("button", { name: "Retry" }))
    expect(screen.getByText("The entry")).toBeTruthy()
    // Called without a filter, which makes the invalidation cover all queries.
    expect(invalidateQueries).toHaveBeenCalledExactlyOnceWith()
})

test("Retry shows a page whose code had failed to load", async () => {
    const router = await openEntry({ boundary: "layout" })
    // Leaving `/entry` dismisses its error, so what Retry has to clear afterwards comes from the
    // failed load of `/schedule`.
    await act(async () => router.navigate({ to: "/schedule" }))
    failure = undefined
    await userEvent.click(screen.getByRole("button", { name: "Retry" }))
    // The code is loaded again asynchronously, so this waits for the text instead of expecting it
    // at once.
    expect(await screen.findByText("The schedule")).toBeTruthy()
})

test("shows a default message for an error without a message, even outside the router", async () => {
    const reset = vi.fn()
    render(<ClientErrorFallback error={undefined} reset={reset} />)
    expect(screen.getByText("An unexpected error occurred.")).toBeTruthy()
    await userEvent.click(screen.getByRole("button", { name: "Retry" }))
    // Once, not twice: the second dismissal in `retry` follows the router's invalidation, and
    // there is no router here.
    expect(reset).toHaveBeenCalledOnce()
})
