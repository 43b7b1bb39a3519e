import { act, fireEvent, screen, waitFor, within } from "@testing-library/react"
import { afterEach, expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import type { ListStatus } from "@/core/records/list-entry"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { LibraryCollectionLists, type LibraryCollectionListsProps } from "./collection-lists"
import { GenreStrip } from "./genre-strip"
import { libraryCollectionFilterAtom, libraryCollectionFilterInputAtom } from "./library-collection-filter"
import type { LibraryStatusList } from "./library-status-lists"

createFakeServer()
const initialFilter = appStore.get(libraryCollectionFilterAtom)

afterEach(() => {
    appStore.set(serverStatusAtom, undefined)
    appStore.set(libraryCollectionFilterAtom, initialFilter)
    appStore.set(libraryCollectionFilterInputAtom, initialFilter)
})

function list(type: ListStatus, ...mediaIds: number[]): LibraryStatusList {
    return {
        type,
        entries: mediaIds.map((id) => ({ mediaId: id, media: { id, title: { userPreferred: `Anime ${id}` } } })),
    }
}

const LISTS = [list("CURRENT", 1), list("PLANNING", 2, 3), list("DROPPED")]

async function showLists(props: Partial<LibraryCollectionListsProps> = {}) {
    const { container } = await renderOnTestPage(
        <LibraryCollectionLists
            genres={["Drama", "Music"]}
            collectionList={LISTS}
            filteredCollectionList={LISTS}
            isLoading={false}
            streamingMediaIds={[]}
            {...props}
        />,
    )
    return () => Array.from(container.querySelectorAll("h2"), (heading) => heading.textContent)
}

test("merges the filtered lists into one without headings while a genre is selected", async () => {
    const headings = await showLists({ filteredCollectionList: [list("CURRENT", 1), list("PLANNING", 3)] })
    expect(headings()).toEqual(["Currently watching", "Planning"])
    await act(async () =>
        appStore.set(libraryCollectionFilterAtom, (filter) => ({ ...filter, continueWatchingOnly: true })),
    )

    fireEvent.click(screen.getByRole("button", { name: "Drama" }))
    await waitFor(() => expect(headings()).toEqual([]))
    expect(screen.getAllByText(/^Anime \d$/).map(({ textContent }) => textContent)).toEqual(["Anime 1", "Anime 3"])
    expect(appStore.get(libraryCollectionFilterAtom)).toMatchObject({ genre: ["Drama"], continueWatchingOnly: true })

    fireEvent.click(screen.getByRole("button", { name: "Music" }))
    await waitFor(() => expect(appStore.get(libraryCollectionFilterAtom).genre).toEqual(["Drama", "Music"]))
    for (const name of ["Drama", "Music"]) fireEvent.click(screen.getByRole("button", { name }))
    await waitFor(() => expect(headings()).toEqual(["Currently watching", "Planning"]))
})

test("the genres don't change while the mouse is over them, so that a click doesn't hit another one", async () => {
    const strip = (...genres: string[]) => <GenreStrip genres={genres} chosen={[]} onChange={() => {}} />
    const { container, rerender } = await renderOnTestPage(strip("Drama", "Music"))
    const names = () => screen.getAllByRole("button").map(({ textContent }) => textContent)
    const mouse = { pointerType: "mouse" }
    fireEvent.pointerEnter(container.firstElementChild as Element, mouse)
    rerender(strip("Music"))
    expect(names()).toEqual(["Drama", "Music"])
    fireEvent.pointerLeave(container.firstElementChild as Element, mouse)
    expect(names()).toEqual(["Music"])
})

test("a selected genre can be deselected if no anime has it, and is ignored while the genre selector is hidden", async () => {
    const narrowed = { ...initialFilter, genre: ["Drama"] }
    appStore.set(libraryCollectionFilterAtom, narrowed)
    appStore.set(libraryCollectionFilterInputAtom, narrowed)
    const headings = await showLists({ genres: [], filteredCollectionList: [] })
    expect(headings()).toEqual([])
    fireEvent.click(screen.getByRole("button", { name: "Drama" }))
    await waitFor(() => expect(headings()).toEqual(["Currently watching", "Planning"]))

    appStore.set(libraryCollectionFilterAtom, narrowed)
    expect((await showLists({ collectionList: [list("PLANNING", 2)] }))()).toEqual(["Planning"])
})

test.each([
    [undefined, ["Currently watching", "Planning"]],
    [["PLANNING"], ["Planning"]],
    [[], []],
] as [ListStatus[] | undefined, string[]][])(
    "with the statuses %j selected, shows the lists %j",
    async (showStatuses, expected) => {
        expect((await showLists({ showStatuses }))()).toEqual(expected)
    },
)

test("hides the genre selector if the library contains only two anime, or if the user has turned it off", async () => {
    await showLists({ collectionList: [list("CURRENT", 1, 2)] })
    expect(screen.queryByRole("button", { name: "Drama" })).toBeNull()
    appStore.set(serverStatusAtom, { themeSettings: { disableLibraryScreenGenreSelector: true } })
    await showLists()
    expect(screen.queryByRole("button", { name: "Drama" })).toBeNull()
})

test("covers show the user's progress, and a badge if the anime is local while others are streamed", async () => {
    const entries = [1, 2].map((id) => ({
        mediaId: id,
        media: { id, episodes: 12 },
        listData: { status: "CURRENT" as const, progress: id + 4 },
        libraryData: {},
    }))
    await showLists({ collectionList: [{ type: "CURRENT", entries }], streamingMediaIds: [2] })
    const covers = Array.from(document.querySelectorAll<HTMLElement>("[data-media-id]"), (cover) => [
        cover.textContent,
        !!within(cover).queryByLabelText("In your library"),
    ])
    expect(covers).toEqual([
        ["5/12", true],
        ["6/12", false],
    ])
})

test("renders only the nearby covers of a long carousel", async () => {
    const many = list("COMPLETED", ...Array(500).keys())
    await showLists({ collectionList: [many], type: "carousel" })
    expect(document.querySelectorAll(".UI-Carousel__item")).toHaveLength(500)
    expect(screen.getAllByText(/^Anime \d+$/).length).toBeLessThan(30)
})
