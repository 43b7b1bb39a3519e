/*
 * Checks how the switch, checkbox, checkbox group and radio group behave for a user and in a form.
 * The tests operate the controls as a user would and then compare the calls of `onValueChange`,
 * the ARIA state and the submitted data. `renderForm` supplies the form for the tests that need
 * the submitted data or the validity.
 */
import { render, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import type { ReactNode } from "react"
import { describe, expect, it, vi } from "vitest"
import { Checkbox } from "@/ui/fields/checkbox"
import { CheckboxGroup } from "@/ui/fields/checkbox-group"
import { RadioGroup } from "@/ui/fields/radio-group"
import { Switch } from "@/ui/fields/switch"

/**
 * `sent` reads the entries when it is called, so a test can operate the field first. The form is
 * looked up in its own container, so two forms rendered in one test don't mix.
 */
function renderForm(field: ReactNode) {
    const { container } = render(<form>{field}</form>)
    const form = container.querySelector("form") as HTMLFormElement
    return { form, sent: () => Object.fromEntries(new FormData(form)) }
}

const LETTERS = [{ value: "a", label: "A" }, { value: "b", label: "B" }, { value: "c" }]

describe("Switch", () => {
    it("shows the user's choice until the caller's value changes", async () => {
        const onValueChange = vi.fn()
        const { rerender } = render(<Switch label="Auto play" value={false} onValueChange={onValueChange} />)
        const control = screen.getByRole("switch", { name: "Auto play" })
        await userEvent.click(control)
        expect(onValueChange).toHaveBeenCalledExactlyOnceWith(true)

        rerender(<Switch label="Auto play" value={false} />)
        // `false` is the same value as before, so the user's click still counts.
        expect(control.getAttribute("aria-checked")).toBe("true")
        // Going from `false` to `undefined` is a change, so the click is dropped and the switch is
        // off again.
        rerender(<Switch label="Auto play" value={undefined} />)
        expect(control.getAttribute("aria-checked")).toBe("false")
    })

    it("opens its help without toggling the switch", async () => {
        render(<Switch label="Auto play" moreHelp="Plays the next one" side="right" />)
        await userEvent.click(screen.getByRole("button", { name: "More help" }))
        expect(screen.getByText("Plays the next one")).toBeTruthy()
        // `hidden` lets the query find the switch even if the open help takes it out of the
        // accessibility tree.
        expect(screen.getByRole("switch", { hidden: true }).getAttribute("aria-checked")).toBe("false")
    })
})

// Each row holds a name, the props, the expected form entries and the expected validity. An
// optional field that is off sends "off", while a required one sends nothing and makes the form
// invalid.
it.each([
    ["off", {}, { field: "off" }, true],
    ["on", { defaultValue: true }, { field: "on" }, true],
    ["required and off", { required: true }, {}, false],
    ["required and on", { required: true, defaultValue: true }, { field: "on" }, true],
])("a switch and a checkbox that are %s pass their state to the form", (_name, props, sentByForm, isValid) => {
    for (const Field of [Switch, Checkbox]) {
        const { form, sent } = renderForm(<Field name="field" {...props} />)
        expect(sent()).toEqual(sentByForm)
        expect(form.checkValidity()).toBe(isValid)
    }
})

it("an indeterminate checkbox becomes checked when its label is clicked", async () => {
    const onValueChange = vi.fn()
    render(<Checkbox label="All files" value="indeterminate" onValueChange={onValueChange} />)
    expect(screen.getByRole("checkbox", { name: "All files" }).getAttribute("aria-checked")).toBe("mixed")
    expect(screen.getByText("All files").dataset.checked).toBe("false")
    await userEvent.click(screen.getByText("All files"))
    // Exactly one call also shows that the nested labels don't toggle the box twice.
    expect(onValueChange).toHaveBeenCalledExactlyOnceWith(true)
})

describe("CheckboxGroup", () => {
    it("reports the checked values in the order in which they were checked", async () => {
        const onValueChange = vi.fn()
        const { form, sent } = renderForm(
            <CheckboxGroup name="letters" label="Letters" required options={LETTERS} onValueChange={onValueChange} />,
        )
        expect(form.checkValidity()).toBe(false)
        for (const name of ["B", "A", "B"]) await userEvent.click(screen.getByRole("checkbox", { name }))
        // B gives [b], A is appended to give [b, a], and the second click on B leaves [a].
        expect(onValueChange.mock.calls).toEqual([[["b"]], [["b", "a"]], [["a"]]])
        // The group is sent as one entry with a JSON array, not as one entry per box.
        expect(sent()).toEqual({ letters: '["a"]' })
    })

    it("keeps the checked values when the caller passes the same values again or undefined", async () => {
        const ticked = () => screen.getAllByRole("checkbox").map((box) => box.getAttribute("aria-checked"))
        const { rerender } = render(<CheckboxGroup options={LETTERS} value={["a"]} />)
        await userEvent.click(screen.getByRole("checkbox", { name: "B" }))
        // A new array with equal contents isn't a change, so B stays ticked. The `undefined` that
        // follows keeps it too.
        rerender(<CheckboxGroup options={LETTERS} value={["a"]} />)
        rerender(<CheckboxGroup options={LETTERS} />)
        expect(ticked()).toEqual(["true", "true", "false"])
        // After `undefined`, the same list counts as a new value and replaces the user's choice,
        // so B is unticked.
        rerender(<CheckboxGroup options={LETTERS} value={["a"]} />)
        expect(ticked()).toEqual(["true", "false", "false"])
    })
})

describe("RadioGroup", () => {
    it("the down arrow key selects the next option, wraps around and skips disabled options", async () => {
        const onValueChange = vi.fn()
        const options = [...LETTERS, { value: "d", disabled: true }]
        const { sent } = renderForm(
            <RadioGroup
                name="letter"
                label="Letter"
                options={options}
                defaultValue="a"
                onValueChange={onValueChange}
            />,
        )
        await userEvent.click(screen.getByText("d"))
        await userEvent.click(screen.getByRole("radio", { name: "c" }))
        // The `>` keeps the key pressed. From "c" the selection skips the disabled "d" and wraps
        // around to "a". `waitFor` allows the change to arrive some time after the key press.
        await userEvent.keyboard("{ArrowDown>}")
        await waitFor(() => expect(onValueChange.mock.calls).toEqual([["c"], ["a"]]))
        expect(sent()).toEqual({ letter: "a" })
    })

    it("disables all options while read-only", () => {
        render(<RadioGroup label="Letter" readonly options={LETTERS} />)
        expect(screen.getByRole("radiogroup", { name: "Letter" }).getAttribute("aria-readonly")).toBe("true")
        for (const radio of screen.getAllByRole<HTMLButtonElement>("radio")) expect(radio.disabled).toBe(true)
    })
})
