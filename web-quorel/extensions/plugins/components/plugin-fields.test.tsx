/*
 * Tests plugin fields and forms from both ends: DOM events play the user, and `sendFromPlugin`
 * plays the plugin. `drawField` renders one node through the component registry and gives access
 * to what was sent back to plugins. Each test runs on fake timers, so anything that waits for a
 * delay is reported only after `pass` has moved the clock. The rendered fields belong to the
 * plugin "tailor"; messages with another plugin, form name or field reference check that a field
 * ignores what isn't addressed to it.
 */
import { act, fireEvent, screen } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import type { PluginComponents } from "@/core/records/plugin-component"
import { renderWithPlugins } from "../render-with-plugins"
import { PluginTrayProvider, usePluginTray } from "../tray/plugin-tray-context"
import { PLUGIN_COMPONENT_REGISTRY } from "./plugin-component-registry"
import { PluginComponentRenderer } from "./plugin-component-renderer"
import { PluginProvider } from "./plugin-registry"

beforeEach(() => void vi.useFakeTimers())
// Restores the clock and the environment after each test, so that the time zone stubbed by the
// last test can't leak into others.
afterEach(() => {
    vi.useRealTimers()
    vi.unstubAllEnvs()
})

/**
 * Moves the fake clock within `act`, so that React has applied the resulting updates before the
 * next assertion. The clock advances 10 ms more than requested: `pass(150)` takes 160 ms in total.
 */
async function pass(milliseconds: number): Promise<void> {
    await act(() => vi.advanceTimersByTimeAsync(milliseconds))
    // Events are batched for a moment before they are sent.
    await act(() => vi.advanceTimersByTimeAsync(10))
}

/**
 * Sets the tray's `extensionId` to "tailor", which is why the expected events below are addressed
 * to that plugin. The rest of the surrounding tray is kept.
 */
function Tree({ data }: { data: PluginComponents }) {
    const tray = usePluginTray()
    return (
        <PluginTrayProvider props={{ ...tray, trayIcon: { ...tray.trayIcon, extensionId: "tailor" } }}>
            <PluginProvider registry={PLUGIN_COMPONENT_REGISTRY}>
                <PluginComponentRenderer data={data} />
            </PluginProvider>
        </PluginTrayProvider>
    )
}

/** Renders a field. `reports` returns what was sent to plugins: first all handler events, then all field values. */
function drawField(type: string, props: object) {
    // The label "Cloth" lets tests find the field by its label; `props` is spread after it and may
    // replace it.
    const plugins = renderWithPlugins(<Tree data={{ type, id: "1", props: { label: "Cloth", ...props } }} />)
    return {
        ...plugins,
        reports: () => [
            ...plugins.sentToPlugins("handler:triggered"),
            ...plugins.sentToPlugins("field-ref:send-value"),
        ],
    }
}

test("sends one handler event and one field value after a burst of typing", async () => {
    const { reports } = drawField("input", { onChange: "change", fieldRef: { __ID: "cloth", current: "Silk" } })
    const input = screen.getByLabelText<HTMLInputElement>("Cloth")
    // The field starts with the `current` value of its reference. Showing this value isn't a
    // change, so a whole second passes without a report.
    expect(input.value).toBe("Silk")
    await pass(1000)
    expect(reports()).toEqual([])

    // Each change follows the previous one after 160 ms, and 160 ms after "Wool" still nothing has
    // been sent. The next `pass` brings the silence to 320 ms, by which time both reports must be
    // out. "W" and "Wo" must never be reported.
    for (const value of ["W", "Wo", "Wool"]) {
        fireEvent.change(input, { target: { value } })
        await pass(150)
    }
    expect(reports()).toEqual([])
    await pass(150)
    expect(reports()).toEqual([
        ["tailor", { handlerName: "change", event: { value: "Wool" } }],
        ["tailor", { fieldRef: "cloth", value: "Wool" }],
    ])
})

// The columns are the field's type and properties, the reference and value that the plugin sends,
// and what the field shows afterwards. In the third row neither side has a reference, and two
// missing references must not count as a match. The fourth row also checks that `current: true`
// wins over `value: false`.
test.each([
    ["input", { fieldRef: { __ID: "cloth" } }, "cloth", "Wool", "Wool"],
    ["input", { fieldRef: { __ID: "cloth" } }, "thread", "Wool", ""],
    ["input", {}, undefined, "Wool", ""],
    ["switch", { value: false, fieldRef: { __ID: "cloth", current: true } }, "thread", false, "true"],
    ["checkbox", { value: true, fieldRef: { __ID: "cloth" } }, "cloth", false, "false"],
])("a plugin sets only the field that it references: %s %j, %s", async (type, props, fieldRef, value, shown) => {
    const { sendFromPlugin, sentToPlugins } = drawField(type, props)
    await sendFromPlugin("tailor", "field-ref:set-value", { fieldRef, value })
    // The same reference from another plugin must have no effect, even though the field is called
    // "cloth" too.
    await sendFromPlugin("butcher", "field-ref:set-value", { fieldRef: "cloth", value: "Ham" })

    const field = screen.getByRole<HTMLInputElement>(type === "input" ? "textbox" : type)
    // A switch and a checkbox expose their state as `aria-checked`, "true" or "false"; a text box
    // lacks this attribute, so its value is compared instead.
    expect(field.getAttribute("aria-checked") ?? field.value).toBe(shown)
    await pass(300)
    // A field that accepts a value reports it back to its plugin exactly once. An ignored message
    // causes no report.
    expect(sentToPlugins("field-ref:send-value")).toEqual(fieldRef === "cloth" ? [["tailor", { fieldRef, value }]] : [])
})

test.each([{ textarea: false }, { textarea: true }])(
    "reports a selection once it stops changing: %j",
    async (props) => {
        const { sentToPlugins } = drawField("input", { ...props, value: "Woollen", onSelect: "select" })
        const input = screen.getByLabelText<HTMLInputElement>("Cloth")
        expect(input.localName).toBe(props.textarea ? "textarea" : "input")
        // Sets the range and then fires both a select and a key event, which together must lead to
        // at most one report.
        const select = async (start: number, end: number) => {
            input.focus()
            input.setSelectionRange(start, end)
            fireEvent.select(input)
            fireEvent.keyUp(input)
            await pass(500)
        }
        await select(0, 4)
        // Selecting the same range again must not send a second event, so three selections give
        // two events. In "Woollen", 0 to 4 is "Wool" and 4 to 7 is "len"; the end is exclusive.
        await select(0, 4)
        await select(4, 7)
        expect(sentToPlugins("handler:triggered").map(([, { event }]) => event)).toEqual([
            { value: "Wool", cursorStart: 0, cursorEnd: 4 },
            { value: "len", cursorStart: 4, cursorEnd: 7 },
        ])
    },
)

function select(label: string, option: string) {
    fireEvent.keyDown(screen.getByRole("combobox", { name: label }), { key: "Enter" })
    fireEvent.keyDown(screen.getByRole("option", { name: option }), { key: "Enter" })
}

test.each([
    ["select", "wool", () => select("Cloth", "Wool")],
    ["radio-group", "wool", () => fireEvent.click(screen.getByRole("radio", { name: "Wool" }))],
    ["switch", true, () => fireEvent.click(screen.getByRole("switch"))],
    ["checkbox", true, () => fireEvent.click(screen.getByRole("checkbox"))],
])("a %s sends the value %j that the user selects", async (type, value, choose) => {
    // The options matter to the select and the radio group; the other two types get them as well,
    // to share one setup. Without a `fieldRef` the handler event is the sole report.
    const { reports } = drawField(type, { options: [{ value: "wool", label: "Wool" }], onChange: "change" })
    choose()
    await pass(300)
    expect(reports()).toEqual([["tailor", { handlerName: "change", event: { value } }]])
})

/**
 * Covers each field type, with and without a preset value. The fourth field has no name and must
 * stay hidden, "cloth.kind" checks that a dot in a name doesn't nest the value, and the radio
 * option has a number as its value.
 */
const FORM = {
    name: "order",
    fields: [
        { id: "1", name: "customer", type: "input", label: "For whom" },
        { id: "2", name: "pieces", type: "number", label: "Pieces", value: "1" },
        { id: "3", name: "gift", type: "checkbox", label: "A gift" },
        { id: "4", type: "input", label: "Nameless" },
        { id: "5", name: "cloth.kind", type: "radio", label: "Cloth", options: [{ label: "Wool", value: 1 }] },
        { id: "6", type: "submit", label: "Order" },
        { id: "7", name: "size", type: "select", label: "Size", options: [{ label: "Wide", value: "wide" }] },
        { id: "8", name: "lined", type: "switch", label: "Lined", value: true },
        { id: "9", name: "due", type: "date", label: "Due", value: "2026-03-01" },
    ],
}

test("submitting a form sends all its values", async () => {
    const { sendFromPlugin, sentToPlugins } = drawField("form", FORM)
    expect(screen.queryByLabelText("Nameless")).toBeNull()
    const order = async () => {
        fireEvent.click(screen.getByRole("button", { name: "Order" }))
        await pass(100)
        // Takes the latest submission, because the test submits the form twice.
        return sentToPlugins("form:submitted").at(-1)
    }
    // Fields without a preset value are still submitted: choices as false, the others as an empty
    // text.
    const untouched = { customer: "", pieces: "1", gift: false, "cloth.kind": "" }
    const preset = { size: "", lined: true, due: "2026-03-01" }
    expect(await order()).toEqual(["tailor", { formName: "order", data: { ...untouched, ...preset } }])

    fireEvent.change(screen.getByLabelText("Pieces"), { target: { value: "12" } })
    fireEvent.click(screen.getByRole("radio", { name: "Wool" }))
    select("Size", "Wide")
    fireEvent.click(screen.getByRole("switch", { name: "Lined" }))
    fireEvent.click(screen.getByLabelText("Due"))
    fireEvent.click(screen.getByLabelText(/March 5th, 2026/))
    fireEvent.keyDown(screen.getByRole("dialog"), { key: "Escape" })
    expect(screen.getByLabelText("Due").textContent).toContain("2026-03-05")
    await sendFromPlugin("tailor", "form:set-values", { formName: "order", data: { customer: "Ada", gift: true } })
    // This form name doesn't match, so "Ada" must survive.
    await sendFromPlugin("tailor", "form:set-values", { formName: "bill", data: { customer: "Bob" } })
    // The radio option's value 1 arrives as the text "1", because options are converted to
    // strings.
    const filled = { customer: "Ada", pieces: "12", gift: true, "cloth.kind": "1", size: "wide", lined: false }
    // Months count from 0, so 2 is March. The picked day is a local midnight and is expected in
    // its JSON form, whereas the untouched preset above was submitted as the plugin's own string.
    const due = new Date(2026, 2, 5).toJSON()
    expect(await order()).toEqual(["tailor", { formName: "order", data: { ...filled, due } }])
})

test("a plugin resets a single field or the whole form", async () => {
    const { sendFromPlugin } = drawField("form", FORM)
    const type = (label: string, value: string) => fireEvent.change(screen.getByLabelText(label), { target: { value } })
    const shown = () => ["For whom", "Pieces"].map((label) => screen.getByLabelText<HTMLInputElement>(label).value)
    type("For whom", "Ada")
    type("Pieces", "12")

    await sendFromPlugin("tailor", "form:reset", { formName: "bill" })
    // Resetting "pieces" brings back its preset "1" and leaves the customer "Ada" alone.
    await sendFromPlugin("tailor", "form:reset", { formName: "order", fieldToReset: "pieces" })
    expect(shown()).toEqual(["Ada", "1"])

    await sendFromPlugin("tailor", "form:reset", { formName: "order" })
    // During the pause after a full reset the fields are gone, including the submit button with
    // this text.
    expect(screen.queryByText("Order")).toBeNull()
    await pass(250)
    expect(shown()).toEqual(["", "1"])
})

test("shows a plugin's date unchanged in a time zone behind UTC", () => {
    // Midnight UTC on March 1 is 19:00 on February 28 in New York, so parsing the date as UTC
    // would show the wrong day.
    vi.stubEnv("TZ", "America/New_York")
    drawField("form", {
        name: "order",
        fields: [{ id: "1", name: "due", type: "date", label: "Due", value: "2026-03-01" }],
    })
    expect(screen.getByLabelText("Due").textContent).toContain("2026-03-01")
})
