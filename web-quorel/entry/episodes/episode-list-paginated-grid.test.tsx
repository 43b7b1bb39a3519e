import { fireEvent, render, screen } from "@testing-library/react"
import { expect, test } from "vitest"
import { EpisodeListPaginatedGrid, type EpisodeListPaginatedGridProps } from "./episode-list-paginated-grid"

function grid(props: Pick<EpisodeListPaginatedGridProps, "length" | "shouldDefaultToPageWithEpisode">) {
    return <EpisodeListPaginatedGrid {...props} renderItem={(index) => <p key={index}>Item {index + 1}</p>} />
}

const items = () => screen.queryAllByText(/^Item/).map(({ textContent }) => Number(textContent?.slice(5)))
const range = () => [items()[0], items().at(-1)]

test.each([
    [28, undefined, [1, 28]],
    [29, undefined, [1, 24]],
    [28, 25, [1, 28]],
    [60, 25, [25, 48]],
    [60, 49, [49, 60]],
    [60, 100, [49, 60]],
])("with %i items, opens the page that contains item %s: %j", (length, shouldDefaultToPageWithEpisode, shown) => {
    render(grid({ length, shouldDefaultToPageWithEpisode }))
    expect(range()).toEqual(shown)
})

test("changes pages, and shows the last remaining page when items disappear", () => {
    const { rerender } = render(grid({ length: 60 }))
    fireEvent.click(screen.getByRole("button", { name: "3" }))
    expect(range()).toEqual([49, 60])
    rerender(grid({ length: 40 }))
    expect(range()).toEqual([25, 40])
    fireEvent.click(screen.getByRole("button", { name: "Previous page" }))
    expect(range()).toEqual([1, 24])
    rerender(grid({ length: 0 }))
    expect(document.body.textContent).toBe("")
})

test("opens the page of the requested episode once the episodes have loaded", () => {
    const { rerender } = render(grid({ length: 0, shouldDefaultToPageWithEpisode: 25 }))
    rerender(grid({ length: 60, shouldDefaultToPageWithEpisode: 25 }))
    expect(range()).toEqual([25, 48])
})
