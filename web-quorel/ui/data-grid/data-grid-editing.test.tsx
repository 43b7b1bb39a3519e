import { act, render, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { describe, expect, it, vi } from "vitest"
import { z } from "zod"
import { defineDataGridColumns } from "./column-meta"
import { DataGrid, type DataGridProps } from "./data-grid"

interface Chapter {
    id: string
    title: string
    pages: number
}

const data: Chapter[] = [
    { id: "a", title: "Harbour", pages: 20 },
    { id: "b", title: "Lantern", pages: 24 },
]

const columns = defineDataGridColumns<Chapter>(({ withEditing }) => {
    const editor = (name: string, toValue: (text: string) => unknown) =>
        withEditing({
            field: ({ value, onChange, ref }, { rowErrors }) => (
                <>
                    <input
                        ref={ref}
                        aria-label={name}
                        value={String(value)}
                        onChange={(event) => onChange(event.target.value)}
                    />
                    {rowErrors.map(({ key, message }) => key === name && <em key={key}>{message}</em>)}
                </>
            ),
            valueFormatter: (value) => toValue(String(value)),
        })
    return [
        { accessorKey: "title", header: "Title", meta: editor("title", String) },
        { accessorKey: "pages", header: "Pages", meta: editor("pages", Number) },
    ]
})

const grid = (props: Partial<DataGridProps<Chapter>> = {}) => (
    <DataGrid<Chapter> data={data} columns={columns} {...props} />
)
const open = (text: string) => userEvent.dblClick(screen.getByRole("cell", { name: text }))
const press = (name: string) => userEvent.click(screen.getByRole("button", { name }))

async function retype(name: string, text: string) {
    await userEvent.clear(screen.getByLabelText(name))
    await userEvent.type(screen.getByLabelText(name), text)
}

describe("editing a row", () => {
    it("edits several cells at once, but only in one row", async () => {
        const onRowEdit = vi.fn()
        render(grid({ onRowEdit }))
        act(() => screen.getByRole("cell", { name: "Harbour" }).focus())
        await userEvent.keyboard("{Enter}")
        expect(document.activeElement).toBe(screen.getByLabelText("title"))
        await open("24")
        expect(screen.queryByLabelText("pages")).toBeNull()
        await open("20")
        await retype("title", "Harbour II")
        await retype("pages", "21")
        await press("Save")
        expect(onRowEdit.mock.lastCall?.[0]).toMatchObject({
            originalData: data[0],
            data: { id: "a", title: "Harbour II", pages: 21 },
        })
        expect(screen.queryByRole("button", { name: "Save" })).toBeNull()
        expect(document.activeElement?.tagName).toBe("TD")
    })

    it("doesn't open the editor again when Save is pressed with Enter", async () => {
        render(grid())
        await open("Harbour")
        act(() => screen.getByRole("button", { name: "Save" }).focus())
        await userEvent.keyboard("{Enter}")
        expect(screen.queryByLabelText("title")).toBeNull()
    })

    it("Save reports the row again if the caller didn't store it the first time", async () => {
        const onRowEdit = vi.fn()
        render(grid({ onRowEdit, isDataMutating: false }))
        await open("Harbour")
        await retype("title", "Pier")
        await press("Save")
        await press("Save")
        expect(onRowEdit).toHaveBeenCalledTimes(2)
    })

    it("doesn't report values that were changed back, and discards canceled changes", async () => {
        const onRowEdit = vi.fn()
        render(grid({ onRowEdit }))
        await open("Harbour")
        await retype("title", "Wreck")
        await press("Cancel")
        await open("20")
        await retype("pages", "9")
        await retype("pages", "20")
        await press("Save")
        expect(screen.queryByRole("button", { name: "Save" })).toBeNull()
        expect(onRowEdit).not.toHaveBeenCalled()
    })

    it("shows validation errors, and reports the values that the schema returns once they are valid", async () => {
        const onRowEdit = vi.fn()
        const onRowValidationError = vi.fn()
        const validationSchema = z.object({ title: z.string().trim().min(1, "Needs a title") })
        render(grid({ onRowEdit, onRowValidationError, validationSchema }))
        await open("Harbour")
        await retype("title", " ")
        await press("Save")
        expect(await screen.findByText("Needs a title")).toBeTruthy()
        expect(onRowValidationError.mock.lastCall?.[0]).toMatchObject({ originalData: data[0], data: { title: " " } })
        expect(onRowEdit).not.toHaveBeenCalled()
        await retype("title", " Pier ")
        await press("Save")
        await waitFor(() => expect(onRowEdit.mock.lastCall?.[0].data).toEqual({ id: "a", title: "Pier", pages: 20 }))
    })

    it("closes the editor once the caller has stored the row", async () => {
        const { rerender } = render(grid({ isDataMutating: false }))
        await open("Harbour")
        await retype("title", "Pier")
        await press("Save")
        rerender(grid({ isDataMutating: true }))
        expect(screen.getByLabelText("title")).toHaveProperty("value", "Pier")
        rerender(grid({ isDataMutating: false }))
        expect(screen.queryByLabelText("title")).toBeNull()
    })

    it("shows an optimistic update until new data arrives", async () => {
        const optimistic = { enableOptimisticUpdates: true, optimisticUpdatePrimaryKey: "id" }
        const { rerender } = render(grid(optimistic))
        await open("Lantern")
        await retype("title", "Beacon")
        await press("Save")
        rerender(grid({ ...optimistic, isDataMutating: true }))
        expect(screen.getByRole("cell", { name: "Beacon" })).toBeTruthy()
        expect(document.querySelector(".UI-LoadingOverlay__overlay")).toBeNull()
        rerender(grid({ ...optimistic, data: [...data] }))
        expect(screen.getByRole("cell", { name: "Lantern" })).toBeTruthy()
    })
})
