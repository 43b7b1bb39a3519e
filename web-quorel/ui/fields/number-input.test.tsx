import { render, screen } from "@testing-library/react"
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
const shows = (text: string) => expect(field().value).toBe(text)

describe("a number input whose caller keeps the number", () => {
    it("lets 1.5 be typed and corrected key by key", async () => {
        const onValueChange = vi.fn()
        render(<NumberForm onValueChange={onValueChange} />)
        await userEvent.type(field(), "1.5{Backspace}7")
        shows("1.7")
        expect(onValueChange.mock.calls).toEqual([
            [1, "1"],
            [1, "1."],
            [1.5, "1.5"],
            [1, "1."],
            [1.7, "1.7"],
        ])
    })

    it("can be emptied, and takes a new number from its caller", async () => {
        const onValueChange = vi.fn()
        render(<NumberForm initial={1234.567} onValueChange={onValueChange} />)
        shows("1,234.57")
        await userEvent.clear(field())
        await userEvent.tab()
        shows("")
        expect(onValueChange).toHaveBeenLastCalledWith(Number.NaN, "")
        await userEvent.click(screen.getByRole("button", { name: "Reset" }))
        shows("1,234.57")
    })

    it("shows the caller's number again when the caller didn't take the typed one", async () => {
        render(<NumberInput value={5} />)
        await userEvent.type(field(), "7")
        shows("57")
        await userEvent.tab()
        shows("5")
    })
})

it.each([
    ["a negative number without a minimum", {}, "-4", "0"],
    ["a number over the maximum", { max: 10 }, "11", "10"],
    ["its own format", { formatOptions: { useGrouping: false } }, "1234.567", "1234.567"],
    ["a comma in its locale", { locale: "de", defaultValue: 1.5 }, "5", "1,55"],
])("settles %s on leaving the field, beside the caller's own handler", async (_name, props, typed, settled) => {
    const onBlur = vi.fn()
    render(<NumberInput {...props} onBlur={onBlur} />)
    await userEvent.type(field(), typed)
    await userEvent.tab()
    shows(settled)
    expect(onBlur).toHaveBeenCalledOnce()
})

it.each([
    ["twice left", {}, "1234{ArrowLeft>2/}9", "12934"],
    ["a step", {}, "1234{ArrowUp}{ArrowLeft}9", "12395"],
    ["Home and End without limits", {}, "1234{Home}9{End}8", "912348"],
    ["Home with a minimum", { min: 2 }, "1234{Home}", "2"],
    ["End with a maximum", { max: 9000 }, "1234{End}", "9,000"],
])("keeps up with fast typing: %s", async (_name, limits, typed, text) => {
    render(<NumberInput {...limits} />)
    await userEvent.type(field(), typed)
    shows(text)
})

it.each([
    ["7,5", 7.5],
    ["7.5", 7.5],
    [",5", 0.5],
    ["-7,5", -7.5],
    ["0,125", 0.125],
    ["1,500", 1500],
    ["1.500", 1.5],
    ["-12,000", -12000],
    ["1234,5", 1234.5],
    ["1,234.5", 1234.5],
    ["1.234,5", 1234.5],
    ["1,234,5", 1234.5],
    ["1,234,567", 1234567],
    ["1.234.567", 1234567],
    ["02,500", 2500],
    ["002.500,5", 2500.5],
    ["02.500", 2.5],
    ["00,500", 0.5],
    ["7.5", 7.5, "de"],
    ["1.500", 1500, "de"],
    ["1,500", 1.5, "de"],
    ["1,234.5", 1234.5, "de"],
    ["02.500", 2500, "de"],
    ["02,500", 2.5, "de"],
])("%s is %d, typed or pasted", async (text, number, locale = "en") => {
    const onValueChange = vi.fn()
    const reported = () => onValueChange.mock.lastCall?.[0]
    render(<NumberForm locale={locale} min={-1e9} onValueChange={onValueChange} />)
    await userEvent.type(field(), text)
    shows(text)
    expect(reported()).toBe(number)
    await userEvent.clear(field())
    await userEvent.paste(text)
    expect(reported()).toBe(number)
    await userEvent.tab()
    shows(new Intl.NumberFormat(locale, { maximumFractionDigits: 2 }).format(number))
})

it.each([
    ["the last digit of thousands taken away", 1500, "{Backspace}", 150],
    ["the first one", 1500, "{ArrowLeft>5/}{Delete}", 500],
    ["a digit added to thousands", 1500, "0", 15000],
    ["a digit amid them", 1234567, "{ArrowLeft>4/}9", 12349567],
    ["decimals added to thousands", 1234, ",5", 1234.5],
    ["their separator taken away", 1234.5, "{ArrowLeft}{Backspace}", 12345],
    ["a second decimal separator", 7, ",,5.5", 7.55],
    ["thousands behind a 0, of which a digit is taken away", 0, "{End}2,500{Backspace}", 250],
    ["thousands of a field without decimals", undefined, "12,000", 12000, { maximumFractionDigits: 0 }],
    ["thousands of a field that shows none", undefined, "12,000", 12000, { useGrouping: false }],
])("reads what is meant: %s", async (_name, initial, typed, number, formatOptions?: Intl.NumberFormatOptions) => {
    const onValueChange = vi.fn()
    render(<NumberForm initial={initial} formatOptions={formatOptions} onValueChange={onValueChange} />)
    await userEvent.type(field(), typed)
    expect(onValueChange.mock.lastCall?.[0]).toBe(number)
})

it("lets decimals be typed into a field for whole numbers, and drops them when it is left", async () => {
    const onValueChange = vi.fn()
    render(<NumberForm formatOptions={{ maximumFractionDigits: 0 }} onValueChange={onValueChange} />)
    await userEvent.type(field(), "24.5")
    shows("24.5")
    expect(onValueChange.mock.calls.map(([number]) => number)).toEqual([2, 24, 24, 24])
    await userEvent.tab()
    shows("24")
    await userEvent.type(field(), ".9{ArrowUp}")
    shows("25")
    await userEvent.type(field(), ".5{Enter}")
    shows("25")
})

it("limits a number only once the user has changed it", async () => {
    const onValueChange = vi.fn()
    render(<NumberForm initial={9} max={7} onValueChange={onValueChange} />)
    await userEvent.type(field(), "{Enter}")
    await userEvent.tab()
    shows("9")
    expect(onValueChange).not.toHaveBeenCalled()
    await userEvent.type(field(), "{Backspace}8")
    await userEvent.tab()
    shows("7")
    expect(onValueChange).toHaveBeenLastCalledWith(7, "7")
})

it("is in range when Enter sends the form around it", async () => {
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
    await userEvent.type(field(), "0{Enter}")
    expect(send).toHaveBeenCalledExactlyOnceWith(65535)
    shows("65,535")
    await userEvent.type(field(), "{ArrowDown}")
    shows("65,534")
})

it("steps with its buttons from the keyboard, up to the end of the range", async () => {
    render(<NumberInput defaultValue={1} max={2} />)
    await userEvent.click(field())
    await userEvent.tab()
    await userEvent.keyboard("{Enter}")
    shows("2")
    expect(screen.getByRole<HTMLButtonElement>("button", { name: "increment value" }).disabled).toBe(true)
})

it("keeps the text of a read-only field within reach, and its buttons not", () => {
    render(<NumberInput readonly defaultValue={3} />)
    expect(field()).toMatchObject({ readOnly: true, disabled: false })
    for (const button of screen.getAllByRole<HTMLButtonElement>("button")) expect(button.disabled).toBe(true)
})
