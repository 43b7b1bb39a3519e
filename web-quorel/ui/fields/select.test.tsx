import { act, fireEvent, render, screen } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { describe, expect, it, vi } from "vitest"
import { Select } from "@/ui/fields/select"

const OPTIONS = [
    { value: "1080p", label: "Full HD" },
    { value: "720p", label: "HD" },
    { value: "480p", label: "SD", disabled: true },
]

const trigger = () => screen.getByRole("combobox")

async function openByKeyboard() {
    act(() => trigger().focus())
    await userEvent.keyboard("{Enter}")
}

describe("Select", () => {
    it("clears the selection when the placeholder is selected", async () => {
        const onValueChange = vi.fn()
        render(<Select options={OPTIONS} defaultValue="720p" placeholder="Any" onValueChange={onValueChange} />)
        expect(screen.getByRole("combobox", { name: "Select" }).textContent).toBe("HD")
        await openByKeyboard()
        await userEvent.click(screen.getByRole("option", { name: "Any" }))
        expect(onValueChange).toHaveBeenCalledExactlyOnceWith("")
        expect(trigger().textContent).toBe("Any")
    })

    it("makes the form invalid until a required value is selected", async () => {
        const { container } = render(
            <form>
                <Select label="Quality" name="quality" required placeholder="Choose" options={OPTIONS} />
            </form>,
        )
        const form = container.querySelector("form") as HTMLFormElement
        expect(form.checkValidity()).toBe(false)
        act(() => container.querySelector<HTMLSelectElement>("select[name]")?.focus())
        expect(document.activeElement).toBe(screen.getByRole("combobox", { name: "Quality" }))

        await openByKeyboard()
        expect(screen.getAllByRole("option").map((option) => option.textContent)).toEqual(["Full HD", "HD", "SD"])
        await userEvent.click(screen.getByRole("option", { name: "HD" }))
        expect(form.checkValidity()).toBe(true)
        expect(new FormData(form).get("quality")).toBe("720p")
    })

    it("keeps a value while its option is missing, and clears it when the form is reset", () => {
        const onValueChange = vi.fn()
        const form = (value: string, options: typeof OPTIONS) => (
            <form>
                <Select options={options} value={value} onValueChange={onValueChange} />
            </form>
        )
        const { container, rerender } = render(form("", []))
        rerender(form("720p", []))
        rerender(form("720p", OPTIONS))
        expect(onValueChange).not.toHaveBeenCalled()
        expect(trigger().textContent).toBe("HD")
        act(() => container.querySelector("form")?.reset())
        expect(onValueChange).toHaveBeenCalledExactlyOnceWith("")
    })

    it("closes when the user taps its trigger or another control, without clicking that control", async () => {
        const onClick = vi.fn()
        render(
            <>
                <Select options={OPTIONS} />
                <button type="button" onClick={onClick}>
                    Delete
                </button>
            </>,
        )
        for (const control of [trigger(), screen.getByText("Delete")]) {
            await openByKeyboard()
            // The list detects taps outside only after a timeout of 0 ms.
            await act(() => new Promise((resolve) => setTimeout(resolve)))
            fireEvent.pointerDown(control, { pointerType: "touch" })
            fireEvent.click(control)
            expect(screen.queryByRole("option")).toBeNull()
        }
        expect(onClick).not.toHaveBeenCalled()
    })

    it.each([{ disabled: true }, { readonly: true }])("stays closed while %o", async (state) => {
        render(<Select options={OPTIONS} {...state} />)
        await openByKeyboard()
        expect(screen.queryByRole("option")).toBeNull()
    })
})
