import { act, waitFor } from "@testing-library/react"
import { afterEach, expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { appStore } from "@/core/state/app-store"
import { serverStatusAtom } from "@/core/state/server-status"
import { mangaEntryProviderAtom, mangaPreferencesSyncedAtom } from "@/manga/preferences/manga-preferences"
import { useUninstallExtension } from "./use-uninstall-extension"

const server = createFakeServer()
const PROVIDERS = "GET /extensions/list/manga-provider"
const UNINSTALL = "POST /extensions/external/uninstall"

afterEach(() => {
    appStore.set(serverStatusAtom, undefined)
    appStore.set(mangaEntryProviderAtom, {})
    appStore.set(mangaPreferencesSyncedAtom, false)
})

test.each([
    ["switch to the default provider", ["local-manga", "dex", "plus"], false, { 1: "plus", 2: "gone" }],
    ["keep their provider if only the local provider is left", ["local-manga", "dex"], false, { 1: "dex", 2: "gone" }],
    [
        "keep their provider if the server rejects the request",
        ["local-manga", "dex", "plus"],
        true,
        { 1: "dex", 2: "gone" },
    ],
])("when an extension is uninstalled, manga read from it %s", async (_, installed, isRefused, expected) => {
    appStore.set(serverStatusAtom, {})
    appStore.set(mangaEntryProviderAtom, { 1: "dex", 2: "gone" })
    appStore.set(mangaPreferencesSyncedAtom, true)
    server.replies = {
        [PROVIDERS]: installed.map((id) => ({ id })),
        get [UNINSTALL]() {
            // While the server reloads its extensions, it lists only some of them for a moment.
            server.replies[PROVIDERS] = [{ id: "local-manga" }]
            return isRefused ? Response.json({}, { status: 500 }) : null
        },
    }
    const extension = server.render(() => useUninstallExtension({ id: "dex", type: "manga-provider" }))
    act(() => extension.current.uninstall("dex"))
    await waitFor(() => expect(server.events.join()).toMatch(/success: |error: /))
    await act(async () => {})
    await waitFor(() => expect(appStore.get(mangaEntryProviderAtom)).toEqual(expected))
})
