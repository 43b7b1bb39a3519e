import { fireEvent, screen, waitFor } from "@testing-library/react"
import { expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { ExtensionCodeModal } from "./extension-code-modal"

vi.mock("@/ui/code/code-mirror-editor", () => ({
    CodeMirrorEditor: ({ value, onChange }: { value: string; onChange: (value: string) => void }) => (
        <textarea value={value} onChange={(event) => onChange(event.target.value)} />
    ),
}))

const server = createFakeServer()
const PAYLOAD = "GET /extensions/payload/bell"
const code = async () => (await screen.findByRole<HTMLTextAreaElement>("textbox")).value

test("a reopened editor starts with the server's code, or with the last saved code if the request fails", async () => {
    server.replies[PAYLOAD] = "ding()"
    const extension = { id: "bell", name: "Bell", payload: "listed()" }
    await renderOnTestPage(<ExtensionCodeModal trigger={<button type="button">Edit</button>} extension={extension} />)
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

    server.replies[PAYLOAD] = "dong()\n"
    await reopen()
    expect(screen.queryByRole("textbox")).toBeNull()
    expect(await code()).toBe("dong()\n")

    server.refused.add(PAYLOAD)
    await reopen()
    expect(await code()).toBe("dong()")
})
