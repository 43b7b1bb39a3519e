/*
 * Checks a genre badge by clicking it on a test page, then switching the shared server status to
 * offline.
 */
import { act, fireEvent, screen } from "@testing-library/react"
import { afterEach, expect, test, vi } from "vitest"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { MediaGenresList } from "./media-genres-list"

// The store outlives each test, so the offline status has to be cleared.
afterEach(() => appStore.set(serverStatusAtom, undefined))

test("a genre links to a search, except while offline", async () => {
    vi.spyOn(window, "scrollTo").mockReturnValue()
    const { history } = await renderOnTestPage(<MediaGenresList genres={["Action", "Slice of Life"]} type="manga" />)
    await act(async () => fireEvent.click(screen.getByRole("link", { name: "Slice of Life" })))
    // The href in the history is a path without a host, so a base is added just to parse it.
    const { pathname, search } = new URL(history.location.href, "http://app")
    expect(pathname).toBe("/search")
    expect([...new URLSearchParams(search)]).toEqual([
        ["genre", "Slice of Life"],
        ["sorting", "TRENDING_DESC"],
        ["format", "MANGA"],
    ])

    // No rerender is needed, because the component follows the store.
    act(() => appStore.set(serverStatusAtom, { isOffline: true }))
    expect(screen.getByText("Action")).toBeTruthy()
    expect(screen.queryByRole("link")).toBeNull()
})
