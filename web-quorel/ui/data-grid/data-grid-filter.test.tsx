import { act, render, screen } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { expect, it } from "vitest"
import { defineDataGridColumns } from "./column-meta"
import { DataGrid } from "./data-grid"

interface Release {
    group: string
    tags: string[]
    isBatch: boolean
}

const data: Release[] = [
    { group: "Quiet Ink", tags: ["colour"], isBatch: true },
    { group: "quiet ink", tags: ["extra"], isBatch: false },
    { group: "Quiet Ink Two", tags: [], isBatch: false },
]

const toOptions = (values: string[]) => values.map((value) => ({ value, label: value }))

const columns = defineDataGridColumns<Release>(({ withFiltering, getFilterFn }) => [
    {
        accessorKey: "group",
        filterFn: getFilterFn("select"),
        meta: withFiltering({ type: "select", name: "Group", options: toOptions(["Quiet Ink Two", "Quiet Ink"]) }),
    },
    {
        accessorKey: "tags",
        filterFn: getFilterFn("checkbox"),
        meta: withFiltering({ type: "checkbox", name: "Tags", options: toOptions(["colour", "extra", "omake"]) }),
    },
    {
        accessorKey: "isBatch",
        filterFn: getFilterFn("boolean"),
        meta: withFiltering({ type: "boolean", name: "Batch" }),
    },
])

const rowCount = () => document.querySelectorAll("tbody tr").length
const button = (name: RegExp | string) => screen.getByRole("button", { name })

async function addFilter(name: string) {
    await userEvent.click(button(/^Filters/))
    await userEvent.click(screen.getByRole("menuitem", { name }))
}

it("a select filter shows its value and matches only whole values, ignoring case", async () => {
    render(<DataGrid<Release> data={data} columns={columns} />)
    await addFilter("Group")
    expect(rowCount()).toBe(1)
    const select = screen.getByRole("combobox", { name: "Group" })
    expect(select.textContent).toBe("Quiet Ink Two")
    act(() => select.focus())
    await userEvent.keyboard("{Enter}")
    await userEvent.click(screen.getByRole("option", { name: "Quiet Ink" }))
    expect(select.textContent).toBe("Quiet Ink")
    expect(rowCount()).toBe(2)
})

it("a checkbox filter starts with all options selected, and is removed when none is selected", async () => {
    render(<DataGrid<Release> data={data} columns={columns} />)
    await addFilter("Tags")
    expect(button(/^Filters/).textContent).toBe("Filters (2)")
    expect(button(/^Tags/).textContent).toBe("Tags:colour, extra, ...")
    expect(rowCount()).toBe(2)
    act(() => button(/^Tags/).focus())
    await userEvent.keyboard("{Enter}{ArrowDown} {ArrowDown} {ArrowDown} ")
    expect(button(/^Filters/).textContent).toBe("Filters (3)")
    expect(rowCount()).toBe(3)
})

it('a boolean filter can be set to false, and removed with the "Remove all filters" button', async () => {
    render(<DataGrid<Release> data={data} columns={columns} />)
    await addFilter("Batch")
    await userEvent.click(button(/^Batch/))
    await userEvent.click(screen.getByRole("menuitem", { name: "False" }))
    expect(button(/^Batch/).textContent).toBe("Batch:false")
    expect(rowCount()).toBe(2)
    await userEvent.click(button("Remove all filters"))
    expect(rowCount()).toBe(3)
})
