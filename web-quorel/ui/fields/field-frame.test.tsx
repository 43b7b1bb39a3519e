/*
 * Checks how the frame around a field ties label, help and error to a control, and how it wraps
 * long help text. The linking cases render `TextInput`, because the attributes sit on its control;
 * the others need just `BasicField`.
 */
import { render, screen } from "@testing-library/react"
import { describe, expect, it } from "vitest"
import { BasicField } from "@/ui/fields/field-frame"
import { TextInput } from "@/ui/fields/text-input"

describe("the field frame", () => {
    it("links the label, the help and the error to the control", () => {
        render(<TextInput label="Port" help="Above 1024" error="Taken" />)
        // Help and error share one details element, so the description joins them in document
        // order.
        const input = screen.getByRole("textbox", { name: "Port", description: "Above 1024 Taken" })
        expect(input.getAttribute("aria-invalid")).toBe("true")
        expect(screen.getByText("Port").dataset.error).toBe("true")
    })

    it("doesn't link the label of a disabled field to its control", () => {
        render(<TextInput label="Port" disabled error="" />)
        const label = screen.getByText<HTMLLabelElement>("Port")
        expect(label.htmlFor).toBe("")
        // An empty error counts as none, but the attribute is still written, as "false".
        expect(label.dataset.error).toBe("false")
    })

    it("marks required fields with an asterisk only if they have a label", () => {
        render(<BasicField required />)
        expect(screen.queryByText("*")).toBeNull()
        render(<BasicField required label="Name" />)
        expect(screen.getByText("*")).toBeTruthy()
    })

    // The first text has 30 characters, so just the rule for 26 characters in a row can match. The
    // second has 35, but contains spaces. The third has no long word, but exceeds 30 characters
    // with tabs alone.
    it.each([
        ["a word of 26 characters", `see ${"a".repeat(26)}`, true],
        ["no word longer than 25 characters", `see ${"a".repeat(25)} there`, false],
        ["32 characters without a space", "short\twords\tbetween\ttabs\tonly\tab", true],
        ["rich content", <b key="help">{"a".repeat(40)}</b>, false],
    ])("help text with %s breaks at any character: $2", (_name, help, breaksAnywhere) => {
        const { container } = render(<BasicField help={help} />)
        const text = container.querySelector(".UI-BasicField__fieldHelpText")
        expect(text?.classList.contains("break-all")).toBe(breaksAnywhere)
    })
})
