import { act, fireEvent, screen, waitFor } from "@testing-library/react"
import { beforeEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { appStore } from "@/core/state/app-store"
import { chooseOption } from "@/ui/fields/choose-option"
import { CustomSourcesPage } from "./custom-sources-page"
import { customSourcesParamsAtom, customSourcesProviderAtom } from "./custom-sources-params"

const server = createFakeServer()
const ANIME = "POST /custom-source/provider/list/anime"
const MANGA = "POST /custom-source/provider/list/manga"

beforeEach(() => {
    appStore.set(customSourcesProviderAtom, undefined)
    appStore.set(customSourcesParamsAtom, { type: "anime", search: "", page: 1, perPage: 100 })
    server.replies["GET /extensions/list/custom-source"] = [
        { id: "films", name: "Short Films", settings: { supportsAnime: true } },
        { id: "shelf", name: "Attic Shelf", settings: { supportsManga: true } },
        { id: "chest", name: "Old Chest", settings: { supportsAnime: true, supportsManga: true } },
    ]
    server.replies[ANIME] = { media: [{ id: 1, title: { userPreferred: "Night Ferry" } }], totalPages: 7 }
    server.replies[MANGA] = { media: [] }
})

const requests = () => server.events.filter((event) => event.includes("custom-source/provider"))

test("selects the first source, and searches only when the form is submitted", async () => {
    await renderOnTestPage(<CustomSourcesPage />)
    await screen.findByText("1 result")
    await screen.findByText("Page 1 of 7")
    const scrollTo = vi.spyOn(window, "scrollTo").mockReturnValue()
    fireEvent.click(screen.getByRole("button", { name: "Next page" }))
    expect(scrollTo).toHaveBeenLastCalledWith({ top: 0, behavior: "instant" })
    await screen.findByText("Page 2 of 7")
    const search = screen.getByRole("textbox", { name: "Search titles..." })
    fireEvent.change(search, { target: { value: "ferry " } })
    expect(requests()).toHaveLength(2)
    fireEvent.submit(search)
    await waitFor(() =>
        expect(requests().at(-1)).toBe(`${ANIME} {"provider":"films","search":"ferry ","page":1,"perPage":100}`),
    )
})

test("requests only the media types that a source supports", async () => {
    appStore.set(customSourcesProviderAtom, "shelf")
    await renderOnTestPage(<CustomSourcesPage />)
    await screen.findByText("No manga found for your search criteria")
    expect(screen.getByRole("heading", { level: 1 }).textContent).toBe("Custom source: Attic Shelf")
    expect(requests().every((request) => request.startsWith(MANGA))).toBe(true)
})

test("a source selected through the URL starts at the first page", async () => {
    appStore.set(customSourcesProviderAtom, "shelf")
    appStore.set(customSourcesParamsAtom, { provider: "shelf", type: "anime", search: "", page: 3, perPage: 100 })
    await renderOnTestPage(<CustomSourcesPage />, "/?provider=films")
    await screen.findByText("Page 1 of 7")
    expect(requests()).toEqual([`${ANIME} {"provider":"films","search":"","page":1,"perPage":100}`])

    fireEvent.click(screen.getByRole("button", { name: "Next page" }))
    await screen.findByText("Page 2 of 7")
    // Another window selects a different source.
    act(() => appStore.set(customSourcesProviderAtom, "shelf"))
    expect(screen.getByText("Page 2 of 7")).toBeDefined()
})

test("sends no request for a source that supports neither type, and shows that there are no results", async () => {
    server.replies["GET /extensions/list/custom-source"] = [{ id: "empty", name: "Empty Shelf" }]
    await renderOnTestPage(<CustomSourcesPage />)
    await screen.findByText("No results found")
    expect(requests()).toEqual([])
})

test("offers to repeat the request if a source's content can't be loaded", async () => {
    server.refused.add(ANIME)
    await renderOnTestPage(<CustomSourcesPage />)
    await screen.findByText("Error loading content from Short Films")
    server.refused.clear()
    fireEvent.click(screen.getByRole("button", { name: "Retry" }))
    await screen.findByText("1 result")
})

test("opens the manga of a source that also has anime, and remembers the source", async () => {
    server.replies[MANGA] = { media: [{ id: 2, title: { userPreferred: "Paper Boat" } }] }
    const page = await renderOnTestPage(<CustomSourcesPage />)
    await screen.findByText("1 result")
    await chooseOption("Source", "Old Chest")
    await chooseOption("Type", "Manga")
    await chooseOption("Results per page", "50 per page")
    await waitFor(() =>
        expect(requests().at(-1)).toBe(`${MANGA} {"provider":"chest","search":"","page":1,"perPage":50}`),
    )
    const [card] = await screen.findAllByRole("link", { name: /Paper Boat/ })
    expect(card?.getAttribute("href")).toBe("/manga/entry?id=2")

    page.unmount()
    await renderOnTestPage(<CustomSourcesPage />)
    await screen.findByRole("heading", { name: "Custom source: Old Chest" })
})
