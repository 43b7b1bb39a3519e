/*
 * Checks keyboard movement in a virtualized command menu of 5000 rows that is followed by one
 * ordinary item. The test goes down, then up past the first row and round to the end of the menu,
 * runs a row with Enter, and goes down past the end again. Each part starts from the row where the
 * previous one stopped.
 */
import { render, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { expect, test, vi } from "vitest"
import { Command, CommandInput, CommandItem, CommandList } from "@/ui/overlays/command-menu"
import { CommandVirtualItems } from "@/ui/overlays/command-virtual-items"

const ROWS = Array.from({ length: 5000 }, (_, index) => `Row ${index + 1}`)

test("the arrow keys move through 5000 rows and wrap around, although few rows are rendered", async () => {
    vi.spyOn(HTMLElement.prototype, "clientHeight", "get").mockReturnValue(300)
    const onSelect = vi.fn()
    render(
        <Command shouldFilter={false}>
            <CommandInput autoFocus />
            <CommandList>
                <CommandVirtualItems rows={ROWS} getValue={String} usualHeight={36} onSelect={onSelect}>
                    {(row) => row}
                </CommandVirtualItems>
                <CommandItem value="after">After</CommandItem>
            </CommandList>
        </Command>,
    )
    // Waits for the highlight after each key press, because the next press can only reach an item
    // that has been rendered by then.
    const walk = async (key: string, ...rows: string[]) => {
        for (const row of rows) {
            await userEvent.keyboard(`{${key}}`)
            await waitFor(() => expect(screen.getByRole("option", { selected: true }).textContent).toBe(row))
        }
    }
    // Row 1 is highlighted at the start, so the first press leads to Row 2 and the last to Row 30.
    await walk("ArrowDown", ...ROWS.slice(1, 30))
    await walk("ArrowUp", ...ROWS.slice(0, 29).reverse(), "After", "Row 5000", "Row 4999", "Row 4998")
    expect(screen.getAllByRole("option").length).toBeLessThan(40)
    await userEvent.keyboard("{Enter}")
    expect(onSelect).toHaveBeenCalledExactlyOnceWith("Row 4998")
    await walk("ArrowDown", "Row 4999", "Row 5000", "After", "Row 1")
})
