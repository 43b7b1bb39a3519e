/*
 * Drives the number input with simulated typing, pasting, keys, buttons and blur, and compares the
 * text it shows with the numbers it reports. `NumberForm` passes each reported number back as
 * `value`, which is the hard case, because the returning number must not overwrite half-typed
 * text; other tests leave the field uncontrolled or fix its value. Typing may leave the text
 * unformatted or out of range, and blur or Enter then settles it. The large tables exercise the
 * separator rules of `decimal-separator.ts` through the field.
 */
import { fireEvent, render, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { useState } from "react"
import { describe, expect, it, vi } from "vitest"
import { NumberInput, type NumberInputProps } from "@/ui/fields/number-input"

/** Renders a number input and passes each number back to it, like a form. */
function NumberForm({ initial, ...props }: NumberInputProps & { initial?: number }) {
    const [value, setValue] = useState(initial)
    return (
        <>
            <NumberInput
                label="Amount"
                {...props}
                value={value}
                onValueChange={(number, text) => {
                    // A cleared field reports NaN, which is stored as no number, so the field can
                    // stay empty.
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

/**
 * A caller that never accepts an empty field: NaN and 0 are both falsy, so either becomes 30. The
 * negative minimum lets -5 through, which the default minimum of 0 would not.
 */
function DelayWithDefault() {
    const [delay, setDelay] = useState(20)
    return <NumberInput min={-99} value={delay} onValueChange={(number) => setDelay(number || 30)} />
}

const field = () => screen.getByRole<HTMLInputElement>("spinbutton")
const shows = (text: string) => expect(field().value).toBe(text)

describe("a controlled number input", () => {
    it("allows 1.5 to be typed and corrected", async () => {
        const onValueChange = vi.fn()
        render(<NumberForm onValueChange={onValueChange} />)
        await userEvent.type(field(), "1.5{Backspace}7")
        shows("1.7")
        // "1." reports 1 again, with a new text. The caller then passes back 1, and the field must
        // keep the trailing separator, or the next digit would make 15 instead of 1.5.
        expect(onValueChange.mock.calls).toEqual([
            [1, "1"],
            [1, "1."],
            [1.5, "1.5"],
            [1, "1."],
            [1.7, "1.7"],
        ])
    })

    it.each(["８．５", "8。5"])("reads %s, as typed by an input method, and then shows 8.5", async (text) => {
        render(<NumberForm />)
        await userEvent.type(field(), text)
        await userEvent.tab()
        shows("8.5")
    })

    // NFKC would turn ² into 2, but `toHalfWidth` normalizes just the range from ！ to ～. The sign
    // therefore stays as it is and is refused.
    it("rejects 5² instead of reading it as 52", async () => {
        render(<NumberForm />)
        await userEvent.type(field(), "5²")
        shows("5")
    })

    it("can be cleared, and shows a new number from the caller", async () => {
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

    it("can be cleared before typing a new number, even if the caller replaces NaN with a default", async () => {
        render(<DelayWithDefault />)
        // After the second Backspace the caller already holds 30. The field must stay empty until
        // blur, or the minus sign would land next to that default.
        await userEvent.type(field(), "{Backspace>2/}-5")
        shows("-5")
        await userEvent.clear(field())
        shows("")
        await userEvent.tab()
        shows("30")
    })

    // The fixed `value` of 5 stands for a caller that ignores changes. The typed 57 stays visible
    // while editing, and blur brings back 5.
    it("restores the caller's number on blur if the caller didn't accept the typed one", async () => {
        render(<NumberInput value={5} />)
        await userEvent.type(field(), "7")
        shows("57")
        await userEvent.tab()
        shows("5")
    })
})

// Custom format options replace the default ones instead of adding to them: 1234.567 keeps three
// decimals here, while the default format shows 1,234.57.
it.each([
    ["a negative number, with the default minimum", {}, "-4", "0"],
    ["a number above the maximum", { max: 10 }, "11", "10"],
    ["a custom format", { formatOptions: { useGrouping: false } }, "1234.567", "1234.567"],
    ["a decimal comma in a German field", { locale: "de", defaultValue: 1.5 }, "5", "1,55"],
])(
    "limits and formats the number on blur, and calls the caller's handler: %s",
    async (_name, props, typed, settled) => {
        const onBlur = vi.fn()
        render(<NumberInput {...props} onBlur={onBlur} />)
        await userEvent.type(field(), typed)
        await userEvent.tab()
        shows(settled)
        expect(onBlur).toHaveBeenCalledOnce()
    },
)

// In the second case the arrow key formats the number as 1,235. Inserting 9 gives "1,2395", where
// the comma would now read as a decimal separator, so `keepThousands` removes it. Without a `min`
// from the caller, Home moves the caret, although typed numbers are still limited to 0 by default.
it.each([
    ["pressing the left arrow key twice", {}, "1234{ArrowLeft>2/}9", "12934"],
    ["incrementing the number before typing another digit", {}, "1234{ArrowUp}{ArrowLeft}9", "12395"],
    ["Home and End without limits", {}, "1234{Home}9{End}8", "912348"],
    ["Home with a minimum", { min: 2 }, "1234{Home}", "2"],
    ["End with a maximum", { max: 9000 }, "1234{End}", "9,000"],
])("keeps the text and caret correct during fast typing: %s", async (_name, limits, typed, text) => {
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
])("reads %s as %d, typed or pasted", async (text, number, locale = "en") => {
    const onValueChange = vi.fn()
    const reported = () => onValueChange.mock.lastCall?.[0]
    // The low minimum keeps negative numbers from becoming 0 on blur.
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

// Deleting the point of "1,234.5" leaves "1,2345", which would read as 1.2345. The decimal
// separator changed from a point to a comma, so `keepThousands` strips the text to 12345. With
// ",,5.5" after 7, the second comma and the later point are refused, which leaves "7,55".
it.each([
    ["deleting the last digit of 1,500", 1500, "{Backspace}", 150],
    ["deleting the first digit of 1,500", 1500, "{ArrowLeft>5/}{Delete}", 500],
    ["adding a digit to 1,500", 1500, "0", 15000],
    ["adding a digit in the middle of 1,234,567", 1234567, "{ArrowLeft>4/}9", 12349567],
    ["adding decimals to 1,234", 1234, ",5", 1234.5],
    ["deleting the decimal separator of 1,234.5", 1234.5, "{ArrowLeft}{Backspace}", 12345],
    ["typing a second decimal separator", 7, ",,5.5", 7.55],
    ["typing 2,500 after an existing 0 and deleting the last digit", 0, "{End}2,500{Backspace}", 250],
    ["typing 12,000 into a field without decimals", undefined, "12,000", 12000, { maximumFractionDigits: 0 }],
    ["typing 12,000 into a field without thousands separators", undefined, "12,000", 12000, { useGrouping: false }],
])("handles %s", async (_name, initial, typed, number, formatOptions?: Intl.NumberFormatOptions) => {
    const onValueChange = vi.fn()
    render(<NumberForm initial={initial} formatOptions={formatOptions} onValueChange={onValueChange} />)
    await userEvent.type(field(), typed)
    expect(onValueChange.mock.lastCall?.[0]).toBe(number)
})

it("changes the number with the arrow keys even if the caller also handles keys", async () => {
    const onKeyDown = vi.fn()
    render(<NumberInput defaultValue={1} onKeyDown={onKeyDown} />)
    await userEvent.type(field(), "{ArrowUp}")
    shows("2")
    expect(onKeyDown).toHaveBeenCalledOnce()
})

it("accepts decimals in a field for whole numbers, and removes them on blur", async () => {
    const onValueChange = vi.fn()
    render(<NumberForm formatOptions={{ maximumFractionDigits: 0 }} onValueChange={onValueChange} />)
    await userEvent.type(field(), "24.5")
    shows("24.5")
    // The four calls belong to "2", "24", "24." and "24.5". Decimals are cut off, not rounded, so
    // the number never becomes 25 while typing.
    expect(onValueChange.mock.calls.map(([number]) => number)).toEqual([2, 24, 24, 24])
    await userEvent.tab()
    shows("24")
    // The step starts from the whole number 24, not from 24.9, so the result is 25.
    await userEvent.type(field(), ".9{ArrowUp}")
    shows("25")
    await userEvent.type(field(), ".5{Enter}")
    shows("25")
})

// A caller's number may lie outside the range. Enter and blur leave the 9 alone while it is
// untouched, but the typed 8 is lowered to 7.
it("limits a number to the range only after the user has changed it", async () => {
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

// The extra 0 makes 80800. The submit handler reads `port`, so the limited number must be reported
// before the form's submit event, or 80800 would be sent.
it("limits the number to the range before Enter submits the form", async () => {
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
    // Stepping continues from the limited number, not from the typed one.
    await userEvent.type(field(), "{ArrowDown}")
    shows("65,534")
})

it("the increment button works by keyboard and is disabled at the end of the range", async () => {
    render(<NumberInput defaultValue={1} max={2} />)
    await userEvent.click(field())
    await userEvent.tab()
    await userEvent.keyboard("{Enter}")
    shows("2")
    expect(screen.getByRole<HTMLButtonElement>("button", { name: "increment value" }).disabled).toBe(true)
})

// The press takes 1 down to the default minimum of 0, or 8 up to 9, which disables the button
// while the mouse is still down. Typing 6 after the 0 gives "06", read as 6, and the arrow key
// makes it 7. The field must not wait for a release that never arrives.
it.each([
    ["lower", { initial: 1 }, "decrease value", "6{ArrowUp}", 7],
    ["upper", { initial: 8, max: 9 }, "increment value", "{Backspace}5{ArrowDown}", 4],
])("reacts to the keyboard after a press that ended at the %s limit", async (_name, props, button, typed, number) => {
    const onValueChange = vi.fn()
    render(<NumberForm {...props} onValueChange={onValueChange} />)
    // A disabled button doesn't report its release.
    await userEvent.pointer({ keys: "[MouseLeft>]", target: screen.getByRole("button", { name: button }) })
    await userEvent.type(field(), typed)
    shows(String(number))
    expect(onValueChange.mock.lastCall?.[0]).toBe(number)
})

it("reports the restored number if the user undoes a change after leaving the field", () => {
    const onValueChange = vi.fn()
    render(<NumberForm initial={9} onValueChange={onValueChange} />)
    // The event is fired directly, without focusing the field, so no blur follows that could
    // report the number. `waitFor` allows the report to come after the event.
    fireEvent.input(field(), { target: { value: "7" }, inputType: "historyUndo" })
    return waitFor(() => expect(onValueChange).toHaveBeenLastCalledWith(7, "7"))
})

it("a read-only field isn't disabled, but its buttons are", () => {
    render(<NumberInput readonly defaultValue={3} />)
    expect(field()).toMatchObject({ readOnly: true, disabled: false })
    for (const button of screen.getAllByRole<HTMLButtonElement>("button")) expect(button.disabled).toBe(true)
})
