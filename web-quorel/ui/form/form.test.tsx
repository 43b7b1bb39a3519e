/*
 * Tests `Form` together with its fields by rendering them and then typing, clicking or calling the
 * form's methods. Many tests go through `renderForm`, which puts the given fields, a marker for
 * unsaved changes and a Save button into one form and returns the form's methods and its submit
 * handler. Tests that need other props of `Form`, or a second render, draw the form themselves.
 * The assertions read the page, the stored values or the calls of a mock. Changes made through the
 * methods are wrapped in `act`, so that React has rendered them before the next assertion.
 */
import { act, render, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { createRef, type ReactNode } from "react"
import { expect, test, vi } from "vitest"
import { z } from "zod"
import { Field } from "@/ui/form/field"
import { Form, type FormMethods, useFormState } from "@/ui/form/form"
import { type FormBinding, withFormBinding } from "@/ui/form/form-binding"
import { Modal } from "@/ui/overlays/modal"

const user = userEvent.setup()
const options = [
    { value: "title", label: "Title" },
    { value: "score", label: "Score" },
]

/**
 * Must be rendered inside a `Form`, because `useFormState` takes the form from the context.
 * Reading `isDirty` subscribes to it, so the text appears as soon as a value differs from its
 * initial one.
 */
function ChangeMark() {
    return useFormState().isDirty ? <p>You have unsaved changes.</p> : null
}

const isMarkedChanged = () => screen.queryByText("You have unsaved changes.") !== null

/** Renders a form and returns its methods, so that a test can read and write its values. */
function renderForm<Shape extends z.ZodRawShape>(shape: Shape, fields: ReactNode, onSubmit = vi.fn()) {
    const form = createRef<FormMethods<z.ZodObject<Shape>>>()
    render(
        <Form schema={z.object(shape)} mRef={form} onSubmit={onSubmit}>
            {fields}
            <ChangeMark />
            <Field.Submit>Save</Field.Submit>
        </Form>,
    )
    // Read the ref only after `render`, because `Form` fills it on mounting. The cast gives up the
    // exact shape, so tests can pass any field name to the methods.
    return { form: form.current as unknown as FormMethods<z.ZodObject>, onSubmit }
}

const submit = () => user.click(screen.getByRole("button", { name: "Save" }))

test("starts with the schema's defaults and `defaultValues`, and ignores later `defaultValues`", async () => {
    // Each member takes another path through `withSchemaDefaults`: `name` has a default that a
    // given value overrides, `note` keeps its default, `host` has none, and the default of `port`
    // is ignored because it is inside an optional type.
    const schema = z.object({
        name: z.string().default("schema"),
        note: z.string().default("schema"),
        host: z.string(),
        port: z.string().default("schema").optional(),
    })
    const form = createRef<FormMethods<typeof schema>>()
    const draw = (name: string) => <Form schema={schema} defaultValues={{ name }} mRef={form} onSubmit={() => {}} />
    const { rerender } = render(draw("given"))
    // `toEqual` treats an undefined property like a missing one, so `host` and `port` only have to
    // be without a value.
    expect(form.current?.getValues()).toEqual({ name: "given", note: "schema", host: undefined, port: undefined })
    // `Form` computes its initial values in a `useState` initializer, which runs on the first
    // render only. Replacing the value afterwards therefore takes `reset`.
    rerender(draw("later"))
    expect(form.current?.getValues("name")).toBe("given")
    act(() => form.current?.reset({ name: "later" }))
    expect(form.current?.getValues("name")).toBe("later")
})

test("submits the schema's output, or shows errors and focuses the first invalid field", async () => {
    const { onSubmit, form } = renderForm(
        {
            name: z.string().min(2).trim(),
            sorting: z.string("Choose one"),
            size: z.object({ from: z.number("No size") }).default({ from: 1 }),
        },
        <>
            <Field.Text name="name" label="Name" />
            <Field.Select name="sorting" label="Sorting" options={options} />
            <Field.Text name="size" label="Size" />
        </>,
    )
    await user.type(screen.getByLabelText("Name"), " ab ")
    // An empty object isn't undefined, so zod doesn't use the default of `size` and reports the
    // missing `from` instead.
    act(() => form.setValue("size", {}))
    await submit()
    expect(screen.getByText("Choose one")).toBeDefined()
    expect(screen.getByText("No size")).toBeDefined()
    // " ab " has four characters and is valid, so the focus skips Name and goes to Sorting, the
    // first field with an error.
    expect(document.activeElement).toBe(screen.getByRole("combobox", { name: "Sorting" }))
    expect(onSubmit).not.toHaveBeenCalled()

    // These values lack `size`, so it is undefined again and parsing fills in `{ from: 1 }`. The
    // name is stored with its spaces and only trimmed in the submitted output.
    act(() => form.reset({ name: " ab ", sorting: "title" }))
    await submit()
    expect(onSubmit.mock.lastCall?.[0]).toEqual({ name: "ab", sorting: "title", size: { from: 1 } })
})

test.each([
    ["save", false],
    ["create", true],
])(
    "after a failed request, the form can be submitted again; after a success, the %s button is disabled: %s",
    async (role, isDone) => {
        // The first call rejects and later ones resolve. `Form` swallows the rejection because it
        // happens after `onSubmit` has returned its promise, so the test sees no unhandled error.
        const send = vi.fn().mockRejectedValueOnce(new Error("refused")).mockResolvedValue(undefined)
        render(
            <Form schema={z.object({})} onSubmit={send}>
                <Field.Submit role={role}>Send</Field.Submit>
            </Form>,
        )
        const button = screen.getByRole<HTMLButtonElement>("button", { name: "Send" })
        await user.click(button)
        // Wait until the button is enabled again. A click on a disabled button does nothing, and
        // `send` would then have been called only once.
        await waitFor(() => expect(button.disabled).toBe(false))
        await user.click(button)
        await waitFor(() => expect(button.disabled).toBe(isDone))
        expect(send).toHaveBeenCalledTimes(2)
    },
)

// An overlay needs `loadingOverlay` and a reason to stay after a success: either
// `showLoadingOverlayOnSuccess` or the role "create". `showLoadingOverlayOnCreate: false` takes
// the second reason away.
test.each([
    [{ showLoadingOverlayOnSuccess: true }, 0],
    [{ loadingOverlay: true }, 0],
    [{ loadingOverlay: true, showLoadingOverlayOnSuccess: true }, 1],
    [{ loadingOverlay: true, role: "create" }, 1],
    [{ loadingOverlay: true, role: "create", showLoadingOverlayOnCreate: false }, 0],
])("after a success, a submit button with %j shows %i overlays", async (props, count) => {
    const { container } = render(
        <Form schema={z.object({})} onSubmit={() => {}}>
            <Field.Submit {...props}>Save</Field.Submit>
        </Form>,
    )
    await submit()
    expect(container.querySelectorAll(".UI-LoadingOverlay__overlay")).toHaveLength(count)
})

test("a submit button with `disableIfInvalid` is disabled while a value is invalid", async () => {
    render(
        <Form schema={z.object({ name: z.string().min(1) })} onSubmit={() => {}}>
            <Field.Text name="name" label="Name" />
            <Field.Submit disableIfInvalid>Save</Field.Submit>
        </Form>,
    )
    const button = screen.getByRole<HTMLButtonElement>("button", { name: "Save" })
    // The name starts as undefined, which `z.string()` rejects, so the button becomes disabled
    // without any input. Validation is asynchronous, hence the waiting here and after typing.
    await waitFor(() => expect(button.disabled).toBe(true))
    await user.type(screen.getByLabelText("Name"), "a")
    await waitFor(() => expect(button.disabled).toBe(false))
})

// React passes events up the component tree even out of a portal, so the inner submit event could
// reach the outer form's handler.
test("submitting a form in a dialog doesn't submit the form around the dialog", async () => {
    const sendInner = vi.fn()
    const { onSubmit } = renderForm(
        {},
        <Modal defaultOpen>
            <Form schema={z.object({ title: z.string() })} onSubmit={sendInner}>
                <Field.Text name="title" label="Title" />
            </Form>
        </Modal>,
    )
    // Enter submits the inner form although it has no submit button, because browsers allow that
    // for a form with a single text field.
    await user.type(screen.getByLabelText("Title"), "a{Enter}")
    expect(sendInner.mock.lastCall?.[0]).toEqual({ title: "a" })
    expect(onSubmit).not.toHaveBeenCalled()
})

/**
 * Collects the name of a field each time `RecordedField` renders. It is shared by the whole
 * module, so a test must empty it before the part that it measures.
 */
const drawnFields: string[] = []

const RecordedField = withFormBinding(function RecordedField({ name, value, onChange }: FormBinding<string, string>) {
    drawnFields.push(name)
    // The fallback to an empty string keeps the input controlled while the form has no value for
    // it.
    return <input aria-label={name} value={value ?? ""} onChange={(event) => onChange(event.target.value)} />
})

test("a keystroke re-renders only the field that receives it", async () => {
    const names = ["host", "port", "path"]
    renderForm(
        Object.fromEntries(names.map((name) => [name, z.string().default("")])),
        names.map((name) => <RecordedField key={name} name={name} />),
    )
    // Drop the renders from mounting, so that only those caused by typing are counted: three keys
    // give three entries for "port" and none for "host" or "path".
    drawnFields.length = 0
    await user.type(screen.getByLabelText("port"), "123")
    expect(drawnFields).toEqual(["port", "port", "port"])
})

test("values set by code mark the form as changed, unless `shouldDirty` is false", () => {
    const { form } = renderForm({ name: z.string().default("") }, <Field.Text name="name" label="Name" />)
    // The order matters: this call has to come first, because the marker would already be visible
    // after the other one. The option overrides the `shouldDirty: true` that the form's `setValue`
    // adds.
    act(() => form.setValue("name", "a", { shouldDirty: false }))
    expect(isMarkedChanged()).toBe(false)
    act(() => form.setValue("name", "b"))
    expect(isMarkedChanged()).toBe(true)
    expect(screen.getByLabelText<HTMLInputElement>("Name").value).toBe("b")
})

test("`onChange` receives all values and the name of the changed field", async () => {
    const onChange = vi.fn()
    render(
        <Form
            schema={z.object({ name: z.string(), host: z.string().default("h") })}
            onSubmit={() => {}}
            onChange={onChange}
        >
            <Field.Text name="name" label="Name" />
        </Form>,
    )
    await user.type(screen.getByLabelText("Name"), "ab")
    // Keep only the name from the second argument, because the form library passes further details
    // in it. `host` has no field but is still reported with its default.
    expect(onChange.mock.calls.map(([values, { name }]) => [values, name])).toEqual([
        [{ name: "a", host: "h" }, "name"],
        [{ name: "ab", host: "h" }, "name"],
    ])
})

test("fields that set their own initial value don't mark the form as changed", async () => {
    // No member has a default, so each value below comes from its field. A native select without a
    // placeholder stores its first option, and one with a placeholder stores nothing.
    const { form } = renderForm(
        { sorting: z.string(), color: z.string(), files: z.array(z.file()), city: z.unknown(), later: z.string() },
        <>
            <Field.NativeSelect name="sorting" options={options} />
            <Field.NativeSelect name="later" options={options} placeholder="Choose one" />
            <Field.ColorPicker name="color" />
            <Field.SimpleDropzone name="files" />
            <Field.Autocomplete name="city" options={[]} value={{ label: "Tokyo", value: null }} />
        </>,
    )
    expect(form.getValues()).toEqual({
        sorting: "title",
        later: undefined,
        color: "#000",
        files: [],
        city: { label: "Tokyo", value: null },
    })
    expect(isMarkedChanged()).toBe(false)
    // A reset returns to the initial values, which contain no `sorting`, so the select has to
    // store its first option again.
    act(() => form.reset())
    expect(form.getValues("sorting")).toBe("title")
})

test("a field's `onChange` prop is called before the form's value changes, and can prevent the change", async () => {
    const order: unknown[] = []
    const { form } = renderForm(
        { sorting: z.string(), name: z.string() },
        <>
            <Field.RadioGroup
                name="sorting"
                options={options}
                onChange={(value) => order.push(value, form.getValues("sorting"))}
            />
            <Field.Text name="name" label="Name" onChange={(event) => event.preventDefault()} />
        </>,
    )
    await user.click(screen.getByRole("radio", { name: "Score" }))
    // The handler recorded the new value "score" and, at that moment, a stored value of undefined.
    // The last item is read after the click and shows that the form was updated afterwards.
    expect([...order, form.getValues("sorting")]).toEqual(["score", undefined, "score"])
    await user.type(screen.getByLabelText("Name"), "a")
    expect(form.getValues("name")).toBeUndefined()
})

test("a number field stores the typed number, or undefined if it's empty", async () => {
    // Pauses for 20 milliseconds between actions, so that timers can run between the keystrokes.
    const typist = userEvent.setup({ delay: 20 })
    const { form } = renderForm({ score: z.number().default(7) }, <Field.Number name="score" label="Score" />)
    const input = screen.getByLabelText<HTMLInputElement>("Score")
    const shows = (text: string) => waitFor(() => expect(input.value).toBe(text))
    await typist.clear(input)
    // Leaving the field must not bring back the default 7, neither in the input nor in the stored
    // value.
    await typist.tab()
    await shows("")
    expect(form.getValues("score")).toBeUndefined()
    await typist.type(input, "1.5")
    await shows("1.5")
    expect(form.getValues("score")).toBe(1.5)
})

test.each([
    ["stays empty", {}, ""],
    ["returns to its default if the form unregisters hidden fields", { shouldUnregister: true }, "7"],
])("a number field that was emptied, hidden and shown again %s", async (_case, options, shown) => {
    // Switching `isShown` unmounts only the field while the form stays mounted, so what the field
    // shows on its return depends on what the form has kept.
    const draw = (isShown: boolean) => (
        <Form schema={z.object({ score: z.number().default(7) })} onSubmit={() => {}} {...options}>
            {isShown && <Field.Number name="score" label="Score" />}
            <ChangeMark />
        </Form>
    )
    const { rerender } = render(draw(true))
    await user.clear(screen.getByLabelText("Score"))
    rerender(draw(false))
    rerender(draw(true))
    await waitFor(() => expect(screen.getByLabelText<HTMLInputElement>("Score").value).toBe(shown))
    // An empty field differs from the default 7 and counts as a change. With `shouldUnregister`,
    // the value is 7 again and the mark disappears.
    expect(isMarkedChanged()).toBe(shown === "")
})

test.each([
    ["blurred", "{Tab}"],
    ["submitted", "{Enter}"],
])("an invalid color is replaced by the last valid one when the field is %s", async (_case, keys) => {
    const { form } = renderForm(
        { color: z.string().default("#6152df") },
        <Field.ColorPicker name="color" label="Color" />,
    )
    const input = screen.getByLabelText<HTMLInputElement>("Color")
    await user.clear(input)
    await user.type(input, "nope")
    await user.keyboard(keys)
    // No part of "nope" is a valid color, so the last valid one is still the default. Both the
    // visible text and the stored value must return to it.
    expect([input.value, form.getValues("color")]).toEqual(["#6152df", "#6152df"])
    // A later reset must also replace the text in the input, not just the stored value.
    act(() => form.reset({ color: "#fff" }))
    expect(input.value).toBe("#fff")
})
