/*
 * Checks the directory fields as a user meets them: first `DirectorySelector` alone, with its
 * suggestions dialog, then the single and the multiple field inside a `Form`. The tests share one
 * fake server and one simulated user. A test sets the lookup's reply with `answer`, draws the
 * fields, types or clicks, and then compares the text on screen, the values in the form and the
 * requests in `server.events`. The reply has to be set before the action that triggers a lookup.
 */
import { QueryClientProvider } from "@tanstack/react-query"
import { act, fireEvent, render, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { createRef, type ReactNode, useState } from "react"
import { expect, test, vi } from "vitest"
import { z } from "zod"
import { createFakeServer } from "@/core/api/fake-server"
import { queryClient } from "@/core/state/query-client"
import { withExistingDirectories } from "@/ui/form/directory-check"
import { DirectorySelector } from "@/ui/form/directory-selector"
import { Field } from "@/ui/form/field"
import { Form, type FormMethods, useFormState } from "@/ui/form/form"

const server = createFakeServer()
const user = userEvent.setup()

/**
 * Replaces the reply for all later lookups, so a test can call it again halfway to change what the
 * server says.
 */
const answer = (reply: object) => {
    server.replies["POST /directory-selector"] = reply
}
const draw = (element: ReactNode) =>
    render(element, {
        wrapper: ({ children }) => <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>,
    })
const field = (name = "Folder") => screen.getByRole<HTMLInputElement>("textbox", { name })

/**
 * Feeds each reported path back as `value`, as a controlling parent does. The reported path can be
 * shorter than the typed text, so this also shows that the field doesn't overwrite what is being
 * typed.
 */
function Screen({ onSelect }: { onSelect: (path: string) => void }) {
    const [path, setPath] = useState("")
    const select = (next: string) => {
        setPath(next)
        onSelect(next)
    }
    return <DirectorySelector label="Folder" value={path} onSelect={select} />
}

test("reports each change to the path, and looks up the path once typing pauses", async () => {
    answer({ exists: true })
    const onSelect = vi.fn()
    draw(<Screen onSelect={onSelect} />)
    // The reported path has forward slashes, no angle brackets and no trailing `/.`.
    await user.type(field(), "C:\\Media\\<Anime>\\.")
    expect(onSelect).toHaveBeenLastCalledWith("C:/Media/Anime")
    await screen.findByRole("img", { name: "The directory exists" })
    // There is exactly one request, for the final path: the partial paths typed before the pause
    // aren't looked up.
    expect(server.events).toEqual(['POST /directory-selector {"input":"C:/Media/Anime"}'])
    // The field still shows the final dot that the reported path left out, so typing goes on
    // behind it and gives `.hidden`. Leaving the field tidies the text, which must not remove that
    // dot.
    await user.type(field(), "hidden")
    await user.tab()
    expect(field().value).toBe("C:/Media/Anime/.hidden")
})

test("in the dialog, a click opens a suggestion, a subdirectory or the base directory", async () => {
    // Every lookup gets this same reply, so all three buttons stay available whichever path is
    // open.
    answer({
        exists: false,
        basePath: "/srv",
        suggestions: [{ fullPath: "/srv/anime", folderName: "anime" }],
        content: [{ fullPath: "/srv/manga", folderName: "manga" }],
    })
    draw(<DirectorySelector label="Folder" defaultValue="/srv/a" />)
    await user.click(screen.getByRole("button", { name: "Browse directories" }))
    const path = field("Directory")
    for (const [button, reached] of [
        ["anime", "/srv/anime"],
        ["manga", "/srv/manga"],
        ["Go to the base directory", "/srv"],
    ] as const) {
        await user.click(await screen.findByRole("button", { name: button }))
        expect(path.value).toBe(reached)
    }
    await user.keyboard("{Escape}")
    expect(field().value).toBe("/srv")
})

test("the list of an opened subdirectory starts at the top", async () => {
    answer({ exists: true, content: [{ fullPath: "/srv/manga", folderName: "manga" }] })
    draw(<DirectorySelector label="Folder" defaultValue="/srv" />)
    await user.click(screen.getByRole("button", { name: "Browse directories" }))
    const list = () => document.querySelector("[data-radix-scroll-area-viewport]") as HTMLElement
    const subdirectory = await screen.findByRole("button", { name: "manga" })
    // Scroll away from the top first, otherwise the final 0 would prove nothing.
    list().scrollTop = 100

    // Set before the click, because opening the subdirectory requests its content.
    answer({ exists: true, content: [{ fullPath: "/srv/manga/one", folderName: "one" }] })
    await user.click(subdirectory)
    await screen.findByRole("button", { name: "one" })
    expect(list().scrollTop).toBe(0)
})

/**
 * Draws the fields in a form and returns its methods with a spy for submitted values.
 * `form.current` can be read right away, because React has attached the ref by the time `render`
 * returns.
 */
function renderForm(schema: z.ZodObject, fields: ReactNode, submitSchema?: z.ZodObject) {
    const form = createRef<FormMethods<z.ZodObject>>()
    const onSubmit = vi.fn()
    draw(
        <Form schema={schema} submitSchema={submitSchema} mRef={form} onSubmit={onSubmit}>
            {fields}
            <ChangeMark />
        </Form>,
    )
    return { form: form.current as FormMethods<z.ZodObject>, onSubmit }
}

function ChangeMark() {
    return useFormState().isDirty ? <p>You have unsaved changes.</p> : null
}

test("the initial path doesn't mark the form as changed, and Enter submits the typed path", async () => {
    answer({ exists: true })
    const { onSubmit } = renderForm(
        z.object({ path: z.string().default("C:\\Media") }),
        <Field.DirectorySelector name="path" label="Folder" />,
    )
    // Wait for the lookup, so that a change reported late would already show in the check below.
    await screen.findByRole("img", { name: "The directory exists" })
    expect(screen.queryByText("You have unsaved changes.")).toBeNull()
    await user.type(field(), "/Anime{Enter}")
    await waitFor(() => expect(onSubmit.mock.lastCall?.[0]).toEqual({ path: "C:/Media/Anime" }))
})

test("a list of directories doesn't pass its empty rows to the form", async () => {
    const { form } = renderForm(
        z.object({ paths: z.array(z.string()).default(["", "/srv/anime"]) }),
        <Field.MultiDirectorySelector name="paths" />,
    )
    const rows = () => screen.queryAllByRole<HTMLInputElement>("textbox").map((row) => row.value)
    // The first row is empty and stays on screen, but the form's value holds only the second one.
    expect([rows(), form.getValues("paths")]).toEqual([["", "/srv/anime"], ["/srv/anime"]])
    expect(screen.queryByText("You have unsaved changes.")).toBeNull()

    await user.click(screen.getByRole("button", { name: "Add directory" }))
    // Typing without a click works only if the added row has received the focus.
    await user.keyboard("/srv/manga")
    await user.tab()
    expect(form.getValues("paths")).toEqual(["/srv/anime", "/srv/manga"])
    await user.click(screen.getAllByRole("button", { name: "Remove directory" })[0] as HTMLElement)
    expect(rows()).toEqual(["/srv/anime", "/srv/manga"])
    // The reset brings back the default without its empty row, so one row remains.
    act(() => form.reset())
    expect(rows()).toEqual(["/srv/anime"])
})

/**
 * Draws a form that looks up its directories on submit. `/asleep` is passed as a stored path,
 * which the check accepts even if the server doesn't find it.
 */
function renderCheckedForm() {
    const schema = z.object({
        main: z.string().default(""),
        others: z.array(z.string()).default(["/asleep"]),
    })
    const { onSubmit } = renderForm(
        schema,
        <>
            <Field.DirectorySelector name="main" label="Main" shouldExist />
            <Field.MultiDirectorySelector name="others" shouldExist />
            <button type="submit">Send</button>
        </>,
        withExistingDirectories(schema, ["main", "others"], { others: ["/asleep"] }),
    )
    return {
        onSubmit,
        // Leaves the list with the rows `/asleep`, an empty one and `/gone`. The focus stays in
        // the last row, so a test can press Enter right after this.
        async enter() {
            await user.type(field("Main"), "/nowhere")
            await user.click(screen.getByRole("button", { name: "Add directory" }))
            await user.click(screen.getByRole("button", { name: "Add directory" }))
            await user.keyboard("/gone")
            // Wait until the fields have looked up their paths, so that the remaining requests come from the form's
            // check.
            await waitFor(() => expect(server.events.join()).toMatch(/nowhere.*gone/))
            server.events = []
        },
    }
}

test("a form rejects directories that don't exist, except stored ones, and keeps the typed text", async () => {
    answer({ exists: false })
    const { onSubmit, enter } = renderCheckedForm()
    await enter()
    await user.keyboard("{Enter}")
    await screen.findByText("/nowhere does not exist")
    expect(screen.getByText("/gone does not exist")).toBeDefined()
    const fields = () =>
        screen
            .getAllByRole<HTMLInputElement>("textbox")
            .map((input) => [input.value, input.getAttribute("aria-invalid") === "true"])
    // Without the empty row, `/gone` is the second path of the list, but on screen it is the
    // third. Its error must show at its own row and not at the empty one.
    expect(fields()).toEqual([
        ["/nowhere", true],
        ["/asleep", false],
        ["", false],
        ["/gone", true],
    ])
    // Neither the stored path nor the empty row causes a request.
    expect(server.events).toEqual(["/nowhere", "/gone"].map((path) => `POST /directory-selector {"input":"${path}"}`))
    expect(onSubmit).not.toHaveBeenCalled()
    await waitFor(() => expect(document.activeElement).toBe(field("Main")))

    // Editing one field clears its own error only; the other stays until the next submit.
    await user.type(field("Main"), "/else")
    expect(screen.queryByText("/nowhere does not exist")).toBeNull()
    expect(screen.getByText("/gone does not exist")).toBeDefined()
    answer({ exists: true })
    await user.keyboard("{Enter}")
    await waitFor(() =>
        expect(onSubmit.mock.lastCall?.[0]).toEqual({ main: "/nowhere/else", others: ["/asleep", "/gone"] }),
    )
})

test("accepts a directory that the server fails to look up", async () => {
    // The request itself fails here, which says nothing about the directory, so the form must not
    // block the user.
    server.refused.add("POST /directory-selector")
    const { onSubmit, enter } = renderCheckedForm()
    await enter()
    await user.keyboard("{Enter}")
    await waitFor(() => expect(onSubmit).toHaveBeenCalledOnce())
})

test("submits the form if a lookup takes longer than 15 seconds", async () => {
    const { onSubmit, enter } = renderCheckedForm()
    await enter()
    // Switch to fake timers only after `enter`, which waits in real time. From here on the test
    // uses `fireEvent`, because `userEvent` waits on timers between its steps and would hang.
    vi.useFakeTimers()
    // A request that never settles leaves the time limit as the only way for the check to end.
    vi.stubGlobal("fetch", () => new Promise(() => {}))
    fireEvent.click(screen.getByRole("button", { name: "Send" }))
    // After 14 seconds the form still waits; one more second reaches the limit of 15. The async
    // variant also lets promise callbacks run between timers.
    await act(() => vi.advanceTimersByTimeAsync(14_000))
    expect(onSubmit).not.toHaveBeenCalled()
    await act(() => vi.advanceTimersByTimeAsync(1000))
    expect(onSubmit).toHaveBeenCalledOnce()
})
