import { fireEvent, screen, within } from "@testing-library/react"

/** Selects an option of a `Select` or `Combobox` in a test. */
export async function chooseOption(field: string, option: string) {
    fireEvent.click(await screen.findByRole("combobox", { name: field }))
    fireEvent.click(within(await screen.findByRole("listbox")).getByText(option))
    // Menus with multiple selection stay open.
    if (screen.queryByRole("listbox")) fireEvent.keyDown(document.body, { key: "Escape" })
}
