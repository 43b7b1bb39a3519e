import { screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { AddExtensionModal } from "./add-extension-modal"

const server = createFakeServer()
const user = userEvent.setup()
const INSTALLATION = "POST /extensions/external/install-repository"

test("installs the repository whose extensions are listed, even if the user has typed another URL since", async () => {
    server.replies[INSTALLATION] = { extensions: [{ id: "kites", name: "Kites" }] }
    await renderOnTestPage(<AddExtensionModal trigger={<button type="button">Add</button>} installed={[]} />)
    await user.click(screen.getByText("Add"))
    await user.type(screen.getByLabelText("Repository URL"), " https://a.example ")
    await user.click(screen.getByRole("button", { name: "Import all" }))
    await screen.findByText("Kites")
    expect(server.events).toEqual([`${INSTALLATION} {"repositoryUri":"https://a.example","install":false}`])
    await user.keyboard("{Escape}")
    await user.click(screen.getByText("Add"))
    await screen.findByText("Kites")

    await user.type(screen.getByLabelText("Repository URL"), "/b")
    server.events = []
    server.refused.add(INSTALLATION)
    await user.click(screen.getByRole("button", { name: "Install all" }))
    await waitFor(() => expect(server.events).toHaveLength(2))
    server.refused.clear()
    await waitFor(() => expect(screen.getByRole("button", { name: "Install all" })).toHaveProperty("disabled", false))
    await user.click(screen.getByRole("button", { name: "Install all" }))
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
    const installation = `${INSTALLATION} {"repositoryUri":"https://a.example","install":true}`
    expect(server.events).toEqual([
        installation,
        "error: Error: refused",
        installation,
        "success: Extensions installed successfully.",
    ])
})

test("finds an extension by its manifest URL, then installs it and closes the dialog", async () => {
    const FIND = "POST /extensions/external/fetch"
    const kites = { id: "kites", name: "Kites", manifestURI: "https://a.example/kites.json" }
    server.replies[FIND] = kites
    server.replies["POST /extensions/external/install"] = { message: "Installed Kites" }
    const trigger = <button type="button">Add</button>
    const page = await renderOnTestPage(<AddExtensionModal trigger={trigger} installed={[{ id: "bells" }]} />)
    await user.click(screen.getByText("Add"))
    await user.click(screen.getByRole("button", { name: "Find" }))
    await user.type(screen.getByLabelText("Manifest URL"), " https://a.example/kites.json {Enter}")
    await screen.findByText("https://a.example/kites.json")
    await user.click(screen.getByRole("button", { name: "Install" }))
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
    const search = `${FIND} {"manifestUri":"https://a.example/kites.json"}`
    expect(server.events).toEqual([
        "warning: Please provide a valid URL.",
        search,
        'POST /extensions/external/install {"manifestUri":"https://a.example/kites.json"}',
        "success: Installed Kites",
    ])

    page.rerender(<AddExtensionModal trigger={trigger} installed={[kites]} />)
    await user.click(screen.getByText("Add"))
    expect(screen.queryByText("Kites")).toBeNull()
    await user.type(screen.getByLabelText("Manifest URL"), "https://a.example/kites.json{Enter}")
    await screen.findByText("This extension is already installed.")
    expect(server.events.at(-1)).toBe(search)
    expect(screen.queryByRole("button", { name: "Install" })).toBeNull()
})
