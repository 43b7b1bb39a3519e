/*
 * Drives `Autocomplete` through typing, arrow keys, clicks and focus changes, and checks the text
 * it shows and the options it reports. `renderCity` supplies two options and a button outside the
 * field that can take the focus.
 */
import { render, screen } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { expect, test, vi } from "vitest"
import { Autocomplete, type AutocompleteProps } from "@/ui/form/autocomplete"

const user = userEvent.setup()
const tokyo = { value: "tyo", label: "Tokyo" }
const kyoto = { value: "kyo", label: "Kyoto" }

function renderCity(props: Partial<AutocompleteProps> = {}) {
    const onValueChange = vi.fn()
    render(
        <>
            <Autocomplete label="City" options={[tokyo, kyoto]} onValueChange={onValueChange} {...props} />
            <button type="button">Next</button>
        </>,
    )
    const input = screen.getByRole<HTMLInputElement>("combobox", { name: "City" })
    // `chosen` gives undefined both if the last reported option is undefined and if nothing was
    // reported.
    return { input, chosen: () => onValueChange.mock.lastCall?.[0], onValueChange }
}

test("reports the option whose label matches the text, or else the text itself", async () => {
    const { input, chosen, onValueChange } = renderCity({ value: { value: null, label: "kyoto" } })
    // The label matches Kyoto apart from its case, so the full option is reported on mount, once.
    expect(onValueChange.mock.calls).toEqual([[kyoto]])
    await user.clear(input)
    expect(chosen()).toBeUndefined()
    await user.keyboard("Tok")
    expect(chosen()).toEqual({ value: null, label: "Tok" })
    await user.keyboard("yo")
    expect(chosen()).toEqual(tokyo)
})

test("typing still works after pressing the Down key, and a click on the chosen option deselects it", async () => {
    const { input, chosen } = renderCity()
    // The Down key moves the focus to the list's own search field, so "k" arrives there and has to
    // end up in the visible input.
    await user.type(input, "to{ArrowDown}k")
    expect(input.value).toBe("tok")
    await user.keyboard("{Enter}")
    expect([input.value, chosen(), document.activeElement]).toEqual(["Tokyo", tokyo, input])
    await user.click(screen.getByRole("option", { name: "Tokyo" }))
    expect([input.value, chosen()]).toEqual(["", undefined])
    await user.keyboard("{Escape}")
    expect(screen.queryByRole("option")).toBeNull()
})

test("if only options are allowed, other text is reverted when the focus leaves the field and its list", async () => {
    const { input, chosen } = renderCity({ type: "options", defaultValue: tokyo })
    await user.type(input, "{Backspace}{Backspace}{ArrowDown}")
    // The focus is now in the list, which still counts as part of the field, so nothing is
    // reverted yet.
    expect(input.value).toBe("Tok")
    await user.click(screen.getByText("Next"))
    expect([input.value, chosen()]).toEqual(["Tokyo", tokyo])
})

test("keeps the list closed if there is nothing to show", async () => {
    const { input } = renderCity({ options: [] })
    // Without options or an empty message, the list isn't rendered, so the Down key has no search
    // field to focus.
    await user.type(input, "a{ArrowDown}")
    expect([screen.queryByRole("listbox"), document.activeElement]).toEqual([null, input])
})
