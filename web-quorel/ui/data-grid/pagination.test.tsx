import { render, screen } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { expect, it, vi } from "vitest"
import { PageBar } from "./page-bar"
import { Pagination, PaginationEllipsis, PaginationItem, PaginationTrigger } from "./pagination"

it("applies the item class to page buttons, but not to ellipses", () => {
    render(
        <Pagination itemClass="size-12">
            <PaginationItem value={1} data-selected />
            <PaginationEllipsis />
        </Pagination>,
    )
    const item = screen.getByRole("button", { name: "1" })
    expect(item.className).toContain("size-12")
    expect(item.className).not.toContain("size-8")
    expect(item.getAttribute("aria-current")).toBe("page")
    expect(screen.getByText("…").parentElement?.className).not.toContain("size-12")
})

it.each([{ disabled: true }, { isDisabled: true }, { "data-disabled": true }])(
    "a button with %o can't be clicked",
    async (state) => {
        const onClick = vi.fn()
        render(
            <Pagination>
                <PaginationTrigger direction="next" isChevrons onClick={onClick} {...state} />
                <PaginationTrigger direction="next" onClick={onClick} />
            </Pagination>,
        )
        await userEvent.click(screen.getByRole("button", { name: "Last page" }))
        expect(onClick).not.toHaveBeenCalled()
        await userEvent.click(screen.getByRole("button", { name: "Next page" }))
        expect(onClick).toHaveBeenCalledOnce()
    },
)

it.each([
    [2, 5, "1 2 3 4 5"],
    [3, 6, "1 2 3 4 … 6"],
    [4, 6, "1 … 3 4 5 6"],
    [5, 10, "1 … 4 5 6 … 10"],
    [8, 10, "1 … 7 8 9 10"],
])("on page %i of %i, shows the buttons %s", (page, pageCount, bar) => {
    render(<PageBar page={page} pageCount={pageCount} onChange={vi.fn()} />)
    const texts = screen.getAllByRole("listitem").map(({ textContent }) => textContent)
    expect(texts.join(" ").trim()).toBe(bar)
})
