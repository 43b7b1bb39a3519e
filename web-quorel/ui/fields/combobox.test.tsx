/*
 * Operates the combobox through its trigger, search field and list, as a user would. The tests
 * compare the reported values, which follow the order of selection, with what the trigger and the
 * list show.
 */
import { act, render, screen } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { describe, expect, it, vi } from "vitest"
import { Combobox } from "@/ui/fields/combobox"

/**
 * The first label is an element, so its searchable text comes from `textValue`. The other two
 * share the text "N/A" and differ in value and label.
 */
const WORKS = [
    { value: "1", textValue: "Harbour", label: <b>Harbour (TV)</b> },
    { value: "2", textValue: "N/A", label: "Untitled one" },
    { value: "3", textValue: "N/A", label: "Untitled two" },
]

const trigger = (name: string) => screen.getByRole("combobox", { name })
const rows = () => screen.getAllByRole("option").map((row) => row.textContent)

describe("Combobox", () => {
    it("searches by text and distinguishes options with the same text", async () => {
        const onValueChange = vi.fn()
        render(<Combobox label="Work" options={WORKS} placeholder="Any" onValueChange={onValueChange} />)
        await userEvent.click(trigger("Work"))
        expect(document.activeElement).toBe(screen.getByPlaceholderText("Any"))

        // Lower case finds "N/A" too. Both matches score the same and so keep the order of the
        // options.
        await userEvent.keyboard("n/a")
        expect(rows()).toEqual(["Untitled one", "Untitled two"])
        await userEvent.click(screen.getByRole("option", { name: "Untitled two" }))
        // The value tells the two "N/A" options apart.
        expect(onValueChange).toHaveBeenLastCalledWith(["3"])
        expect(screen.queryByRole("option")).toBeNull()
        expect(trigger("Work").textContent).toContain("Untitled two")

        // The mark sits inside the trigger, but its click must clear the value without opening the
        // list.
        await userEvent.click(screen.getByText("✕"))
        expect(onValueChange).toHaveBeenLastCalledWith([])
        expect(screen.queryByRole("option")).toBeNull()
        expect(trigger("Work").textContent).toBe("Any")
    })

    it("reports several values in the order of selection, but shows them in the order of the options", async () => {
        const onValueChange = vi.fn()
        render(<Combobox label="Works" multiple options={WORKS} onValueChange={onValueChange} />)
        await userEvent.click(trigger("Works"))
        await userEvent.click(screen.getByRole("option", { name: "Untitled one" }))
        await userEvent.click(screen.getByRole("option", { name: "Harbour (TV)" }))
        expect(onValueChange).toHaveBeenLastCalledWith(["2", "1"])
        expect(screen.getAllByRole("option", { checked: true }).map((row) => row.textContent)).toEqual([
            "Harbour (TV)",
            "Untitled one",
        ])
        await userEvent.keyboard("{Escape}")
        // The badges show `textValue` instead of the label, so "Harbour" and "N/A" follow each
        // other without a gap.
        expect(trigger("Works").textContent).toBe("HarbourN/A")

        // The first badge is "Harbour" with the value "1", so "2" remains.
        await userEvent.click(trigger("Works").querySelector(".UI-Badge__removeItemButton") as Element)
        expect(onValueChange).toHaveBeenLastCalledWith(["2"])
        expect(trigger("Works").getAttribute("aria-expanded")).toBe("false")
    })

    it("shows the caller's value, whatever the user selects", async () => {
        render(<Combobox label="Work" options={WORKS} value={["1"]} />)
        await userEvent.click(trigger("Work"))
        await userEvent.click(screen.getByRole("option", { name: "Untitled one" }))
        // The pick of "2" isn't adopted, because the test leaves `value` at "1".
        expect(trigger("Work").textContent).toContain("Harbour (TV)")
    })

    it.each([{ disabled: true }, { readonly: true }])("stays closed while %o", async (state) => {
        render(<Combobox options={WORKS} {...state} />)
        // A disabled button can't take the focus, so Enter has nothing to open.
        act(() => screen.getByRole("combobox").focus())
        await userEvent.keyboard("{Enter}")
        expect(screen.queryByRole("option")).toBeNull()
    })
})
