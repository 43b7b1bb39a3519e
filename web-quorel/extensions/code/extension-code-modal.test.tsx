import { fireEvent, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { ExtensionCodeModal } from "./extension-code-modal"

interface FakeEditorProps {
    original?: string
    value: string
    onChange: (value: string) => void
}

vi.mock("@/ui/code/code-mirror-editor", () => ({
    CodeMirrorEditor: ({ original, value, onChange }: FakeEditorProps) => (
        <>
            <del>{original}</del>
            <textarea value={value} onChange={(event) => onChange(event.target.value)} />
        </>
    ),
}))

const server = createFakeServer()
const PAYLOAD = "GET /extensions/payload/bell"
const trigger = <button type="button">Edit</button>
const extension = { id: "bell", name: "Bell", payload: "listed()" }
const code = async () => (await screen.findByRole<HTMLTextAreaElement>("textbox")).value

test("a reopened editor starts with the server's code, or with the last saved code if the request fails", async () => {
    server.replies[PAYLOAD] = "ding()"
    await renderOnTestPage(<ExtensionCodeModal trigger={trigger} extension={extension} />)
    const reopen = async () => {
        fireEvent.click(screen.getByRole("button", { name: "Close" }))
        await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
        fireEvent.click(screen.getByText("Edit"))
    }
    fireEvent.click(screen.getByText("Edit"))
    expect(await code()).toBe("ding()")
    fireEvent.change(screen.getByRole("textbox"), { target: { value: "dong()" } })
    fireEvent.click(screen.getByRole("button", { name: "Save" }))
    await waitFor(() => expect(server.events.at(-1)).toBe("success: Extension updated successfully."))
    expect(server.events.at(-2)).toBe('POST /extensions/external/edit-payload {"id":"bell","payload":"dong()"}')
    expect(await code()).toBe("dong()")

    server.replies[PAYLOAD] = "dong()\n"
    await reopen()
    expect(screen.queryByRole("textbox")).toBeNull()
    expect(await code()).toBe("dong()\n")

    server.refused.add(PAYLOAD)
    await reopen()
    expect(await code()).toBe("dong()")
})

test("only the close button discards unsaved code", async () => {
    server.replies[PAYLOAD] = "ding()"
    await renderOnTestPage(<ExtensionCodeModal trigger={trigger} extension={extension} />)
    await userEvent.click(screen.getByText("Edit"))
    const editor = await screen.findByRole("textbox")
    fireEvent.change(editor, { target: { value: "dong()" } })
    await userEvent.keyboard("{Escape}")
    await userEvent.click(screen.getByRole("dialog").parentElement as HTMLElement)
    expect(await code()).toBe("dong()")

    fireEvent.change(editor, { target: { value: "ding()" } })
    await userEvent.keyboard("{Escape}")
    expect(screen.queryByRole("dialog")).toBeNull()

    await userEvent.click(screen.getByText("Edit"))
    fireEvent.change(await screen.findByRole("textbox"), { target: { value: "dong()" } })
    await userEvent.click(screen.getByRole("button", { name: "Close" }))
    await userEvent.click(screen.getByText("Edit"))
    expect(await code()).toBe("ding()")
})

test("keeps code that the user types while earlier code is being saved", async () => {
    server.replies[PAYLOAD] = "ding()"
    await renderOnTestPage(<ExtensionCodeModal trigger={trigger} extension={extension} />)
    fireEvent.click(screen.getByText("Edit"))
    const editor = await screen.findByRole("textbox")
    fireEvent.change(editor, { target: { value: "dong()" } })
    fireEvent.click(screen.getByRole("button", { name: "Save" }))
    fireEvent.change(editor, { target: { value: "dong() // twice" } })
    await waitFor(() => expect(server.events.at(-1)).toBe("success: Extension updated successfully."))
    expect(await code()).toBe("dong() // twice")
})

test("compares the installed code with an update's, ignoring differences that aren't visible", async () => {
    server.replies[PAYLOAD] = "ding()\r\n"
    await renderOnTestPage(
        <ExtensionCodeModal trigger={trigger} extension={extension} isReadOnly updatedCode={"\uFEFFdong()\n"} />,
    )
    fireEvent.click(screen.getByText("Edit"))
    expect(await code()).toBe("dong()\n")
    expect(screen.getByRole("deletion").textContent).toBe("ding()\n")
})
