import { screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { mangaEntryProviderAtom } from "@/manga/preferences/manga-preferences"
import { MainSettingsForm } from "../../frame/main-settings-form"
import { MangaSettingsPanel } from "./manga-settings-panel"

vi.mock("@/core/navigation/router", () => ({ useRouter: () => ({}) }))

const server = createFakeServer()

afterEach(() => {
    appStore.set(serverStatusAtom, undefined)
    appStore.set(mangaEntryProviderAtom, {})
})

test("all manga can be read from the saved default provider, and from their former ones again", async () => {
    const status = { settings: { manga: { defaultMangaProvider: "books" } } }
    const chosen = { 1: "books", 2: "scans" }
    appStore.set(serverStatusAtom, status)
    appStore.set(mangaEntryProviderAtom, chosen)
    server.replies["GET /extensions/list/manga-provider"] = [
        { id: "scans", name: "Scans" },
        { id: "books", name: "Books" },
    ]
    renderWithServerEvents(
        <MainSettingsForm tab="manga" status={status}>
            <MangaSettingsPanel />
        </MainSettingsForm>,
    )
    const user = userEvent.setup()
    const press = async (name: string) => user.click(await screen.findByRole("button", { name }))
    const choose = async (option: string) => {
        await user.click(screen.getByRole("combobox", { name: "Default Provider" }))
        await user.click(await screen.findByRole("option", { name: option }))
    }

    await press("Overwrite all manga sources with Books")
    await press("Overwrite")
    expect(appStore.get(mangaEntryProviderAtom)).toEqual({ 1: "books", 2: "books" })
    await press("Undo")
    expect(appStore.get(mangaEntryProviderAtom)).toEqual(chosen)
    await waitFor(() => expect(screen.queryByRole("button", { name: "Undo" })).toBeNull())

    // Only what is saved can be meant.
    await choose("Scans")
    expect(screen.queryByRole("button", { name: /Overwrite all/ })).toBeNull()
})
