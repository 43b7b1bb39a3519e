import { act, screen } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { vi } from "vitest"

/** Moves a row of a `SortableList` up by one position in a test, using the keyboard. */
export async function moveRowUp(handle: HTMLElement) {
    // Simulate the positions of the rows, because the test environment has no layout.
    vi.spyOn(Element.prototype, "getBoundingClientRect").mockImplementation(function (this: Element) {
        return new DOMRect(0, getRowIndex(this) * 40, 300, 40)
    })
    const index = getRowIndex(handle)
    act(() => handle.focus())
    await userEvent.keyboard(" ")
    await screen.findByText(new RegExp(`^Position ${index + 1} of`))
    await userEvent.keyboard("{ArrowUp}")
    await screen.findByText(new RegExp(`^Position ${index} of`))
    await userEvent.keyboard(" ")
}

function getRowIndex(element: Element): number {
    const row = element.closest("li")
    return row ? [...(row.parentElement?.children ?? [])].indexOf(row) : 0
}
