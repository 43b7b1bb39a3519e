import { render, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { useState } from "react"
import { describe, expect, it, vi } from "vitest"
import { NumberInput, type NumberInputProps } from "@/ui/fields/number-input"

/** Keeps numbers the way a form does: none for an empty field. */
function NumberForm({ initial, ...props }: NumberInputProps & { initial?: number }) {
    const [value, setValue] = useState(initial)
    return (
        <>
            <NumberInput
                label="Amount"
                {...props}
                value={value}
                onValueChange={(number, text) => {
                    setValue(Number.isNaN(number) ? undefined : number)
                    props.onValueChange?.(number, text)
                }}
            />
            <button type="button" onClick={() => setValue(initial)}>
                Reset
            </button>
        </>
    )
}

const field = () => screen.getByRole<HTMLInputElement>("spinbutton")
const shows = (text: string) => waitFor(() => expect(field().value).toBe(text))

describe("a number input whose caller keeps the number", () => {
    it("lets 1.5 be typed and corrected key by key", async () => {
        const user = userEvent.setup({ delay: 20 })
        const onValueChange = vi.fn()
        render(<NumberForm onValueChange={onValueChange} />)
        await user.type(field(), "1.5{Backspace}7")
        await shows("1.7")
        expect(onValueChange.mock.calls).toEqual([
            [1, "1"],
            [1, "1."],
            [1.5, "1.5"],
            [1, "1."],
            [1.7, "1.7"],
        ])
    })

    it("can be emptied, and takes a new number from its caller", async () => {
        const user = userEvent.setup({ delay: 20 })
        const onValueChange = vi.fn()
        render(<NumberForm initial={1234.567} onValueChange={onValueChange} />)
        await shows("1,234.57")
        await user.clear(field())
        await user.tab()
        await shows("")
        expect(onValueChange).toHaveBeenLastCalledWith(Number.NaN, "")
        await user.click(screen.getByRole("button", { name: "Reset" }))
        await shows("1,234.57")
    })

    it("shows the caller's number again when the caller didn't take the typed one", async () => {
        const user = userEvent.setup({ delay: 20 })
        render(<NumberInput value={5} />)
        await user.type(field(), "7")
        await shows("57")
        await user.tab()
        await shows("5")
    })
})

it.each([
    ["a negative number without a minimum", {}, "-4", "0"],
    ["a number over the maximum", { max: 10 }, "11", "10"],
    ["its own format", { formatOptions: { useGrouping: false } }, "1234.567", "1234.567"],
    ["a comma in its locale", { locale: "de", defaultValue: 1.5 }, "5", "1,55"],
])("settles %s on leaving the field, beside the caller's own handler", async (_name, props, typed, settled) => {
    const user = userEvent.setup({ delay: 20 })
    const onBlur = vi.fn()
    render(<NumberInput {...props} onBlur={onBlur} />)
    await user.type(field(), typed)
    await user.tab()
    await shows(settled)
    expect(onBlur).toHaveBeenCalledOnce()
})

it("is in range when Enter sends the form around it", async () => {
    const user = userEvent.setup({ delay: 20 })
    let port = 8080
    const send = vi.fn()
    render(
        <form
            onSubmit={(event) => {
                event.preventDefault()
                send(port)
            }}
        >
            <NumberForm
                initial={port}
                max={65535}
                onValueChange={(number) => {
                    port = number
                }}
            />
        </form>,
    )
    await user.type(field(), "0{Enter}")
    expect(send).toHaveBeenCalledExactlyOnceWith(65535)
    await shows("65,535")
    await user.type(field(), "{ArrowDown}")
    await shows("65,534")
})

it("steps with its buttons from the keyboard, up to the end of the range", async () => {
    const user = userEvent.setup({ delay: 20 })
    render(<NumberInput defaultValue={1} max={2} />)
    await user.click(field())
    await user.tab()
    await user.keyboard("{Enter}")
    await shows("2")
    expect(screen.getByRole<HTMLButtonElement>("button", { name: "increment value" }).disabled).toBe(true)
})

it("keeps the text of a read-only field within reach, and its buttons not", () => {
    render(<NumberInput readonly defaultValue={3} />)
    expect(field()).toMatchObject({ readOnly: true, disabled: false })
    for (const button of screen.getAllByRole<HTMLButtonElement>("button")) expect(button.disabled).toBe(true)
})
