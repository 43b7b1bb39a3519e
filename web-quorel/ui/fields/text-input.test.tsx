/*
 * Renders `TextInput` and `Textarea` into a test DOM and drives them like a user, checking
 * secrecy, the order of callbacks, the read-only state and the space for icons. Tests of behavior
 * that both components share run the same body for each through `it.each`.
 */
import { render, screen } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { createRef, useState } from "react"
import { expect, it, vi } from "vitest"
import { TextInput } from "@/ui/fields/text-input"
import { Textarea } from "@/ui/fields/textarea"

it("a password field stays marked as secret while the password is revealed", async () => {
    const user = userEvent.setup()
    render(<TextInput label="Password" type="password" rightAddon="unseen" />)
    const input = screen.getByLabelText<HTMLInputElement>("Password")
    await user.type(input, "hunter2")
    expect(input.type).toBe("password")

    await user.click(screen.getByRole("button", { name: "Show password" }))
    expect(input).toMatchObject({ type: "text", value: "hunter2" })
    // The type is now "text", so this attribute has to carry the mark by itself.
    expect(input.dataset.rrIsPassword).toBe("true")
    // The toggle takes the place of the caller's addon.
    expect(screen.queryByText("unseen")).toBeNull()

    await user.click(screen.getByRole("button", { name: "Hide password" }))
    expect(input.type).toBe("password")
})

it.each([
    ["TextInput", TextInput],
    ["Textarea", Textarea],
])("doesn't write the text of a secret %s to the markup or submit it with a form", async (_name, Field) => {
    const ref = createRef<HTMLInputElement & HTMLTextAreaElement>()
    // Hands the typed text back as `value`, so that the test also covers a controlled field being
    // written to again.
    function Key() {
        const [text, setText] = useState("stored")
        return <Field isSecret ref={ref} name="key" label="Key" value={text} onValueChange={setText} />
    }
    const { container } = render(
        <form>
            <Key />
        </form>,
    )
    const field = screen.getByLabelText<HTMLInputElement>("Key")
    expect(field.value).toBe("stored")
    await userEvent.type(field, "-typed")
    expect(field.value).toBe("stored-typed")
    // `innerHTML` contains attributes and child text but not the live `value` property, so this
    // fails if the text is rendered as an attribute or as the textarea's content.
    expect(container.innerHTML).not.toContain("stored")
    // The field is given a name, yet must add no entry to the form data.
    expect([...new FormData(container.querySelector("form") ?? undefined)]).toEqual([])
    expect(ref.current).toBe(field)
})

it.each([
    ["TextInput", TextInput],
    ["Textarea", Textarea],
])("%s calls `onValueChange` before `onChange`", async (_name, Field) => {
    // Both callbacks write to one array, which shows their order: two keystrokes give four
    // entries.
    const calls: unknown[] = []
    const onChange = vi.fn((event: { type: string }) => calls.push(event.type))
    render(<Field label="Name" onValueChange={(text: string) => calls.push(text)} onChange={onChange} />)
    await userEvent.type(screen.getByLabelText("Name"), "ab")
    expect(calls).toEqual(["a", "change", "ab", "change"])
})

it("disables a read-only field", () => {
    render(<TextInput label="Path" readonly defaultValue="/srv" />)
    const input = screen.getByLabelText<HTMLInputElement>("Path")
    expect(input.disabled).toBe(true)
    expect(input.getAttribute("aria-readonly")).toBe("true")
    expect(input.dataset.readonly).toBe("true")
})

it("leaves space for an icon in the addon if there is one, otherwise in the control", () => {
    const { container, rerender } = render(<TextInput leftIcon="i" />)
    // Looks the input up again after the rerender instead of relying on the same element.
    const control = () => container.querySelector("input")
    expect(control()?.classList.contains("pl-10")).toBe(true)
    rerender(<TextInput leftIcon="i" leftAddon="https://" />)
    expect(control()?.classList.contains("pl-10")).toBe(false)
    expect(container.querySelector(".UI-Input__addons--addon")?.classList.contains("pl-10")).toBe(true)
})
