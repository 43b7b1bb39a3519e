import { act, screen, waitFor } from "@testing-library/react"
import userEvent from "@testing-library/user-event"
import { afterEach, expect, test, vi } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { appStore } from "@/core/state/app-store"
import { mangaCollectionAtom } from "@/core/state/manga-collection"
import { serverStatusAtom } from "@/core/state/server-status"
import { type MangaEntryProviders, mangaEntryProviderAtom } from "@/manga/preferences/manga-preferences"
import { chooseOption } from "@/ui/fields/choose-option"
import { MainSettingsForm } from "../../frame/main-settings-form"
import { settingsEditsAtom } from "../../frame/settings-edits"
import { MangaSettingsPanel } from "./manga-settings-panel"

vi.mock("@/core/navigation/router", () => ({ useRouter: () => ({}) }))

const server = createFakeServer()

afterEach(() => {
    appStore.set(serverStatusAtom, undefined)
    appStore.set(mangaEntryProviderAtom, {})
    appStore.set(mangaCollectionAtom, undefined)
    appStore.set(settingsEditsAtom, {})
})

/** Opens the panel with "Books" as the saved default provider. */
function openPanel(chosen: MangaEntryProviders) {
    const status = { settings: { manga: { defaultMangaProvider: "books" } } }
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
    return { press: async (name: string) => user.click(await screen.findByRole("button", { name })) }
}

const toasts = () => server.events.filter((event) => /^(success|error): /.test(event))

test("replaces the stored providers of all manga with the saved default provider, and restores them if the user clicks Undo", async () => {
    const chosen = { 1: "books", 2: "scans" }
    const { press } = openPanel(chosen)
    const entries = [1, 2, 3].map((id) => ({ mediaId: id, media: { title: { userPreferred: `Manga ${id}` } } }))
    act(() => appStore.set(mangaCollectionAtom, { lists: [{ entries }] }))

    await press("Overwrite all manga sources with Books")
    expect(screen.getAllByText(/^Manga \d$/).map((name) => name.textContent)).toEqual(["Manga 2"])
    await press("Overwrite")
    expect(appStore.get(mangaEntryProviderAtom)).toEqual({ 1: "books", 2: "books" })
    await press("Undo")
    expect(appStore.get(mangaEntryProviderAtom)).toEqual(chosen)
    await waitFor(() =>
        expect(toasts()).toEqual([
            "success: All source selections have been overwritten.",
            "success: Previous source selections have been restored.",
        ]),
    )
    expect(screen.queryByRole("button", { name: "Undo" })).toBeNull()

    // The button is hidden, because the new default provider hasn't been saved yet.
    await chooseOption("Default Provider", "Scans")
    expect(screen.queryByRole("button", { name: /Overwrite all/ })).toBeNull()
})

test("if some requests fail, reports no success and offers Undo until all manga are restored", async () => {
    const { press } = openPanel({ 1: "scans", 2: "scans" })
    const refused = "error: Could not save manga preference"
    server.refused.add("PATCH /manga/preferences/2")
    await press("Overwrite all manga sources with Books")
    await press("Overwrite")
    await press("Undo")
    await waitFor(() => expect(toasts()).toEqual([refused, refused]))
    server.refused.clear()
    await press("Undo")
    await waitFor(() => expect(toasts().at(-1)).toBe("success: Previous source selections have been restored."))
})
