/*
 * Tests the whole grid through its rendered output: pages, search, selection, sorting, responsive
 * columns and the empty states. The tests share twelve generated records and a helper that renders
 * the grid with overridable props, then read back row numbers and the page position from the DOM.
 * Most use real timers and `userEvent`; the search tests switch to fake timers to check the delay
 * exactly.
 */
import { act, fireEvent, render, screen, waitFor, within } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, beforeEach, describe, expect, it, vi } from "vitest"
import { defineDataGridColumns } from "./column-meta"
import { DataGrid, type DataGridProps } from "./data-grid"

interface Chapter {
    id: string
    number: number
    title: string
}

const columns = defineDataGridColumns<Chapter>(() => [
    { accessorKey: "number", header: "Number" },
    { accessorKey: "title", header: "Title" },
])

/**
 * The titles have spaces around them on purpose: they let the search test tell whether surrounding
 * spaces are ignored. Ids run from c1 and numbers from 1.
 */
const chapters = (count: number): Chapter[] =>
    Array.from({ length: count }, (_, index) => ({
        id: `c${index + 1}`,
        number: index + 1,
        title: ` A${index + 1} `,
    }))

/**
 * Given props come last and replace the defaults, so `data: undefined` really removes the records.
 */
function grid(props: Partial<DataGridProps<Chapter>> = {}) {
    return <DataGrid<Chapter> data={chapters(12)} columns={columns} rowSelectionPrimaryKey="id" {...props} />
}

/**
 * Reads the first cell that isn't a checkbox cell, which is the number column, so it works with
 * and without selection. The result keeps the order on screen.
 */
const shownNumbers = () =>
    [...document.querySelectorAll("tbody tr")].map((row) =>
        Number(row.querySelector("td:not([data-is-selection-col=true])")?.textContent),
    )
/**
 * Undefined when the footer hides the position, which happens with a page count of 0.
 */
const pagePosition = () => document.querySelector(".UI-DataGrid__footerPageDisplayContainer")?.textContent
const press = (name: string | RegExp) => userEvent.click(screen.getByRole("button", { name }))

describe("pages", () => {
    it("shows five rows per page and navigates between pages", async () => {
        render(grid())
        expect(shownNumbers()).toEqual([1, 2, 3, 4, 5])
        expect(pagePosition()).toBe("Page 1 / 3")
        await press("Last page")
        expect(shownNumbers()).toEqual([11, 12])
        await press("Previous page")
        expect(shownNumbers()).toEqual([6, 7, 8, 9, 10])
    })

    // Twelve records make 3 pages, so 7 is ignored and 2 is accepted. The page is set in a
    // transition, so the new rows have to be waited for.
    it("opens the page whose number is entered, if it exists", async () => {
        render(grid())
        const field = screen.getByLabelText("Page number")
        await userEvent.clear(field)
        await userEvent.type(field, "7")
        expect(pagePosition()).toBe("Page 1 / 3")
        await userEvent.clear(field)
        await userEvent.type(field, "2")
        await waitFor(() => expect(shownNumbers()).toEqual([6, 7, 8, 9, 10]))
    })

    // Seven records fill only 2 pages, yet the grid stays on page 3 while loading. The move to
    // page 2, with records 6 and 7, comes once loading has ended.
    it("goes to the new last page when the current one disappears, but not while data is loading", async () => {
        const { rerender } = render(grid())
        await press("Last page")
        rerender(grid({ data: chapters(7), isLoading: true }))
        expect(pagePosition()).toBe("Page 3 / 2")
        rerender(grid({ data: chapters(7) }))
        expect(pagePosition()).toBe("Page 2 / 2")
        expect(shownNumbers()).toEqual([6, 7])
    })

    it("with pagination by the server, reports page changes and keeps the row count while a page loads", async () => {
        const onPaginationChange = vi.fn()
        const server = {
            data: chapters(3),
            enableManualPagination: true,
            onPaginationChange,
            state: { pagination: { pageIndex: 0, pageSize: 10 } },
        }
        const { rerender } = render(grid({ ...server, rowCount: 42 }))
        expect(pagePosition()).toBe("Page 1 / 5")
        // Discards calls made while mounting, so the first recorded call below belongs to the
        // click.
        onPaginationChange.mockClear()
        await press("Next page")
        // The callback receives an updater function and not a state, so the test applies it to the
        // current state to see the result.
        expect(onPaginationChange.mock.calls[0]?.[0](server.state.pagination)).toEqual({ pageIndex: 1, pageSize: 10 })
        // The row count of 0 stands for a page that is still loading. The grid keeps the earlier
        // 42 rows, and with them 5 pages.
        rerender(grid({ ...server, rowCount: 0 }))
        expect(pagePosition()).toBe("Page 1 / 5")
    })
})

describe("search", () => {
    // Fake timers allow stopping one millisecond before the delay ends. `fireEvent` is used with
    // them because `userEvent` waits on timers of its own by default.
    beforeEach(() => void vi.useFakeTimers())
    afterEach(() => void vi.useRealTimers())

    const search = (text: string) => {
        fireEvent.change(screen.getByRole("searchbox"), { target: { value: text } })
    }

    it("after a pause in typing, searches the rows and goes to the first page", () => {
        render(grid({ initialState: { sorting: [{ id: "number", desc: true }] } }))
        // Lets the timer that the search field starts on mounting run out first, so it can't
        // interfere with the page opened next.
        act(() => void vi.advanceTimersByTime(600))
        fireEvent.click(screen.getByRole("button", { name: "Next page" }))
        search(" a1 ")
        // The default delay is 500 ms, so nothing may change after 499, and one more millisecond
        // triggers the search.
        act(() => void vi.advanceTimersByTime(499))
        expect(pagePosition()).toBe("Page 2 / 3")
        act(() => void vi.advanceTimersByTime(1))
        expect(pagePosition()).toBe("Page 1 / 1")
        // " a1 " matches A1, A10, A11 and A12, so case and surrounding spaces don't count. With
        // the spaces kept, only the first title would match. The descending sort survives the
        // search.
        expect(shownNumbers()).toEqual([12, 11, 10, 1])
        search("2")
        act(() => void vi.advanceTimersByTime(500))
        expect(shownNumbers()).toEqual([12, 2])
    })
})

describe("selection", () => {
    // Index 0 is the checkbox in the header, 1 belongs to the first row and 2 to the second.
    const ticks = () => screen.getAllByRole("checkbox")

    // Record 2 can't be selected, so selecting all gives 11 of 12. The header's checkbox is
    // indeterminate after one row, checked once the 11 are selected, and a further click clears
    // the selection.
    it("the header's checkbox selects the rows of all pages, except those that can't be selected", async () => {
        const onRowSelect = vi.fn()
        render(grid({ onRowSelect, enableRowSelection: (row) => row.original.number !== 2 }))
        expect(ticks()[2]).toHaveProperty("disabled", true)

        await userEvent.click(ticks()[1] as HTMLElement)
        expect(screen.getByRole("status").textContent).toBe("1 row selected")
        const all = screen.getByRole("checkbox", { name: "Select all rows on all pages" })
        expect(all.getAttribute("data-state")).toBe("indeterminate")

        await userEvent.click(all)
        expect(screen.getByRole("status").textContent).toBe("11 rows selected")
        expect(onRowSelect.mock.lastCall?.[0].data).toHaveLength(11)
        expect(all.getAttribute("data-state")).toBe("checked")

        await userEvent.click(all)
        expect(onRowSelect.mock.lastCall?.[0].data).toEqual([])
    })

    it("still reports selected records after the data was replaced, if the selection is persistent", async () => {
        const onRowSelect = vi.fn()
        const props = { onRowSelect, enableRowSelection: true, enablePersistentRowSelection: true }
        const { rerender } = render(grid(props))
        await userEvent.click(ticks()[1] as HTMLElement)
        // Leaves records c7 to c12, so the first row is now c7 and c1 is no longer in the data.
        // Both must still be reported, in the order of selection.
        rerender(grid({ ...props, data: chapters(12).slice(6) }))
        await userEvent.click(ticks()[1] as HTMLElement)
        expect(onRowSelect.mock.lastCall?.[0].data.map(({ id }: Chapter) => id)).toEqual(["c1", "c7"])
    })

    it.each([
        [undefined, /without providing a primary key/],
        ["isbn", /does not match any property/],
    ])(
        "logs an error instead of reporting the selection if the primary key is %s",
        async (rowSelectionPrimaryKey, message) => {
            const log = vi.spyOn(console, "error").mockImplementation(() => {})
            const onRowSelect = vi.fn()
            render(grid({ enableRowSelection: true, rowSelectionPrimaryKey, onRowSelect }))
            await userEvent.click(ticks()[1] as HTMLElement)
            // Renders the grid again with the selection in place, to show that the error is logged
            // once and not on every render.
            await press("Next page")
            expect(log.mock.calls).toEqual([[expect.stringMatching(message)]])
            expect(onRowSelect).not.toHaveBeenCalled()
            expect(screen.getByRole("status").textContent).toBe("1 row selected")
            log.mockRestore()
        },
    )
})

describe("columns", () => {
    it("sorts by a column in descending order on the second click", async () => {
        render(grid())
        await press("Title")
        await press("Title")
        // The numbers inside the titles are compared as numbers. Plain text order would put A9
        // before A12 when descending.
        expect(shownNumbers()).toEqual([12, 11, 10, 9, 8])
        expect(screen.getByRole("columnheader", { name: "Title" }).getAttribute("aria-sort")).toBe("descending")
    })

    it("hides columns while the grid is narrow", () => {
        let width = 900
        let remeasure = () => {}
        // The stub keeps the grid's callback, so the test can trigger a measurement itself.
        // Together with the faked `clientWidth` this replaces layout, which the test's DOM doesn't
        // calculate.
        vi.stubGlobal(
            "ResizeObserver",
            class {
                constructor(callback: () => void) {
                    remeasure = callback
                }
                observe() {}
                disconnect() {}
            },
        )
        const measured = vi.spyOn(HTMLElement.prototype, "clientWidth", "get").mockImplementation(() => width)
        render(grid({ hideColumns: [{ below: 1000, hide: ["title"] }] }))
        expect(screen.queryByText("Title")).toBeNull()
        // Crosses the limit of 1000 from 900, so the title column has to come back after the next
        // measurement.
        width = 1100
        act(() => remeasure())
        expect(screen.queryByText("Title")).not.toBeNull()
        measured.mockRestore()
        vi.unstubAllGlobals()
    })
})

describe("without rows", () => {
    // An empty grid that isn't loading shows the picture, hides the position and disables the page
    // buttons. The message needs an active column filter, and its French text shows that `lng`
    // reaches the table.
    it("shows an image, and a message if filters are active", () => {
        const { rerender } = render(grid({ data: [] }))
        expect(screen.getByRole("img", { name: "No rows" })).toBeTruthy()
        expect(pagePosition()).toBeUndefined()
        for (const button of within(screen.getByRole("navigation")).getAllByRole("button")) {
            expect(button).toHaveProperty("disabled", true)
        }
        rerender(grid({ data: [], lng: "fr", state: { columnFilters: [{ id: "title", value: "x" }] } }))
        expect(screen.getByText("Aucun résultat ne correspond aux filtres")).toBeTruthy()
    })

    // Loading takes precedence over being empty, so the placeholders appear and the picture
    // doesn't.
    it("shows skeleton rows while loading", () => {
        render(grid({ data: undefined, isLoading: true }))
        expect(document.querySelectorAll(".UI-Skeleton__root")).toHaveLength(5)
        expect(screen.queryByRole("img", { name: "No rows" })).toBeNull()
    })
})
