import { fireEvent, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, beforeEach, expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderOnTestPage } from "@/core/navigation/render-on-test-page"
import { appStore } from "@/core/state/app-store"
import { chooseOption } from "@/ui/fields/choose-option"
import { ExtensionsPage } from "../page/extensions-page"
import { extensionsPageTabAtom } from "../page/extensions-page-tab"
import { marketplaceUrlAtom } from "./marketplace-url"

const server = createFakeServer()
const user = userEvent.setup()
const MARKETPLACE = "GET /extensions/marketplace"
const INSTALLED = "POST /extensions/all"

beforeEach(() => {
    server.replies[MARKETPLACE] = [
        { id: "kites", name: "Kites", type: "plugin", lang: "en", manifestURI: "https://a.example/kites" },
        {
            id: "bells",
            name: "Bells",
            type: "manga-provider",
            lang: "de",
            description: "Chimes",
            version: "1.2",
            author: "Ann",
            language: "typescript",
            icon: "https://a.example/bells.png",
        },
        { id: "gongs", name: "Gongs", type: "plugin", lang: "multi" },
    ]
    server.replies[INSTALLED] = { extensions: [{ id: "bells" }], disabledExtensions: [{ id: "gongs" }] }
})

afterEach(() => {
    appStore.set(extensionsPageTabAtom, "installed")
    appStore.set(marketplaceUrlAtom, "")
})

const open = (address = "/?tab=marketplace") => renderOnTestPage(<ExtensionsPage />, address)
const names = () => screen.queryAllByRole("heading", { level: 3 }).map(({ textContent }) => textContent)

test("shows no install buttons until the installed extensions are known, then installs the only new one", async () => {
    server.refused.add(INSTALLED)
    await open("/")
    await user.click(screen.getByRole("button", { name: "Marketplace" }))
    const retry = await screen.findByRole("button", { name: "Retry" })
    expect(screen.queryByRole("button", { name: /^Install / })).toBeNull()
    server.refused.clear()
    await user.click(retry)
    await user.click(await screen.findByRole("button", { name: /^Install / }))
    await waitFor(() =>
        expect(server.events).toContain('POST /extensions/external/install {"manifestUri":"https://a.example/kites"}'),
    )
})

test("filters extensions by type, language and search text", async () => {
    await open("/?tab=marketplace&type=manga-provider")
    await screen.findByText("Bells")
    expect(names()).toEqual(["Bells"])
    expect(screen.getByRole("article").textContent).toBe("BellsbellsChimes1.2AnnDeutschTypescript")
    await user.click(screen.getByRole("button", { name: "Plugins" }))
    expect(names()).toEqual(["Gongs", "Kites"])
    await chooseOption("Language", "English")
    expect(names()).toEqual(["Kites"])

    await user.click(screen.getByRole("button", { name: "All Types" }))
    await chooseOption("Language", "All Languages")
    await user.type(screen.getByRole("textbox"), "chime")
    expect(names()).toEqual(["Bells"])
    await user.type(screen.getByRole("textbox"), "s!")
    await screen.findByText("No extensions found matching your criteria.")
})

test("shows the extensions of another repository, then those of the default one", async () => {
    const own = `${MARKETPLACE}?marketplace=https%3A%2F%2Fb.example%2Fall.json`
    server.replies[own] = [{ id: "drums", name: "Drums", type: "plugin" }]
    await open()
    await user.click(await screen.findByRole("button", { name: "Add new repository" }))
    const url = screen.getByLabelText("Marketplace URL")
    await user.type(url, "b.example")
    await screen.findByText("Please enter a valid URL")
    await user.clear(url)
    server.refused.add(own)
    await user.type(url, "https://b.example/all.json{Enter}")
    await waitFor(() => expect(screen.getByRole("button", { name: "Save" })).toHaveProperty("disabled", false))
    expect(server.events).toContain("error: Failed to fetch extensions from the provided URL")
    server.refused.clear()
    await user.click(screen.getByRole("button", { name: "Save" }))
    await screen.findByText("Drums")
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
    await screen.findByText("Source: https://b.example/all.json")
    expect(screen.queryByText("No content providers available")).toBeNull()

    server.replies[own] = []
    await user.click(screen.getByRole("button", { name: "Refresh" }))
    await screen.findByText("No extensions found matching your criteria.")

    await user.click(screen.getByRole("button", { name: "Change repository" }))
    await user.click(screen.getByRole("button", { name: "Cancel" }))
    await user.click(screen.getByRole("button", { name: "Change repository" }))
    expect(screen.getByLabelText("Marketplace URL")).toHaveProperty("value", "https://b.example/all.json")
    await user.click(screen.getByRole("button", { name: "Apply Default" }))
    await screen.findByText("Kites")
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull())
})

test("keeps the repository dialog open if the user has reopened it before the server responds", async () => {
    await open()
    const click = (name: string) => fireEvent.click(screen.getByRole("button", { name }))
    await user.click(await screen.findByRole("button", { name: "Change repository" }))
    for (const name of ["Apply Default", "Cancel", "Change repository"]) click(name)
    await waitFor(() => expect(server.events).toContain("success: Reset to default marketplace URL"))
    screen.getByRole("dialog")
})
