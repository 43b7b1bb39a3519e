import { act, waitFor } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { API_ENDPOINTS } from "@/core/api/endpoints"
import { useListMangaProviderExtensions } from "@/core/api/extensions"
import { createFakeServer } from "@/core/api/fake-server"
import type { Extension } from "@/core/records/extension"
import { appStore } from "@/core/state/app-store"
import { queryClient } from "@/core/state/query-client"
import { serverStatusAtom } from "@/core/state/server-status"
import { pickStoredMangaFilters } from "./active-manga-filters"
import { getDefaultMangaProvider } from "./default-manga-provider"
import {
    type MangaEntryFilters,
    type MangaEntryProviders,
    mangaEntryFiltersAtom,
    mangaEntryProviderAtom,
    mangaPreferencesSyncedAtom,
} from "./manga-preferences"
import { useChooseMangaProviders } from "./use-choose-manga-providers"
import { useMangaProvidersInUse } from "./use-manga-providers-in-use"
import { useSaveMangaProvider } from "./use-save-manga-provider"
import { useSelectedMangaFilters } from "./use-selected-manga-filters"
import { useSelectedMangaProvider } from "./use-selected-manga-provider"
import { useStoredMangaProviders } from "./use-stored-manga-providers"

const server = createFakeServer()
const PROVIDERS = "GET /extensions/list/manga-provider"
const PREFERENCES = [API_ENDPOINTS.MANGA.GetMangaPreferences.key]
const withScanlators: Extension = { id: "plus", name: "A Plus", settings: { supportsMultiScanlator: true } }
const installed: Extension[] = [{ id: "local-manga", name: "Local" }, { id: "dex", name: "Dex" }, withScanlators]

const providers = () => appStore.get(mangaEntryProviderAtom)
const writes = () => server.events.filter((event) => event.startsWith("PATCH"))
const patch = (mediaId: number, body: object) => `PATCH /manga/preferences/${mediaId} ${JSON.stringify(body)}`

function start(stored: MangaEntryProviders, isSynced = true, filters: MangaEntryFilters = {}) {
    appStore.set(serverStatusAtom, {})
    appStore.set(mangaEntryProviderAtom, stored)
    appStore.set(mangaEntryFiltersAtom, filters)
    appStore.set(mangaPreferencesSyncedAtom, isSynced)
}

beforeEach(() => {
    server.replies[PROVIDERS] = installed
})

afterEach(() => start({}, false))

test.each<[string | undefined, string[], string | null]>([
    ["dex", ["plus", "dex"], "dex"],
    ["gone", ["local-manga", "dex"], "dex"],
    [undefined, ["local-manga", "dex", "plus"], "dex"],
    ["gone", ["local-manga"], "local-manga"],
    ["gone", [], null],
])("with the default %s in the settings and %j installed, uses %s", (defaultMangaProvider, ids, expected) => {
    const status = { settings: { manga: { defaultMangaProvider } } }
    expect(
        getDefaultMangaProvider(
            status,
            ids.map((id) => ({ id })),
        ),
    ).toBe(expected)
})

test("uses each manga's filter for its current provider, if the provider supports filters", () => {
    const english = { scanlators: [], language: "en" }
    const filters = { "1$plus": english, "1$dex": english, "2$dex": english, "3$plus": english, "4$gone": english }
    expect(pickStoredMangaFilters(filters, { 1: "plus", 2: "dex", 4: "gone" }, installed)).toEqual({ 1: english })
})

test("uses the local provider while the server lists no other, without changing the selected providers", async () => {
    const chosen = { 1: "dex", 2: "plus" }
    start(chosen)
    server.replies[PROVIDERS] = [{ id: "local-manga", name: "Local" }]
    const shown = server.render(() => [useSelectedMangaProvider(1).selectedProvider, useInstalledProvidersInUse()])
    await waitFor(() => expect(shown.current).toEqual(["local-manga", { 1: "local-manga", 2: "local-manga" }]))

    server.replies[PROVIDERS] = installed
    await act(() => queryClient.invalidateQueries())
    await waitFor(() => expect(shown.current).toEqual(["dex", chosen]))
    expect(providers()).toEqual(chosen)
    expect(writes()).toEqual([])
})

const useInstalledProvidersInUse = () => useMangaProvidersInUse(useListMangaProviderExtensions().data)

test.each([
    ["dex", false, true],
    ["local-manga", true, true],
    ["local-manga", false, false],
])("for a manga without a saved provider: %s (has chapters: %s) is saved: %s", async (id, has, isKept) => {
    start({ 2: "plus" }, false)
    server.render(() => [useSaveMangaProvider(1, id, has), useSaveMangaProvider(2, id, has)])
    expect(providers()).toEqual({ 2: "plus" })

    act(() => appStore.set(mangaPreferencesSyncedAtom, true))
    expect(providers()).toEqual(isKept ? { 1: id, 2: "plus" } : { 2: "plus" })
    await waitFor(() => expect(writes()).toEqual(isKept ? [patch(1, { provider: id })] : []))
})

test("selects one provider for all manga if it's installed, or replaces the selected providers of all manga", async () => {
    const chosen = { 1: "plus", 2: "dex" }
    start(chosen)
    const stored = server.render(() => useStoredMangaProviders(installed))
    act(() => void stored.current.overwriteStoredProvidersWith("gone"))
    expect(providers()).toEqual(chosen)
    act(() => void stored.current.overwriteStoredProvidersWith("dex"))
    expect(providers()).toEqual({ 1: "dex", 2: "dex" })
    act(() => void stored.current.overwriteStoredProviders({ 2: "plus" }))
    expect(providers()).toEqual({ 2: "plus" })
    await waitFor(() => expect(writes()).toEqual([patch(1, { provider: "dex" }), patch(2, { provider: "plus" })]))
})

test("keeps the scanlators when the language changes, on this device and on the server", async () => {
    start({ 1: "plus" }, true, { "1$plus": { scanlators: ["A"], language: "" } })
    const filters = server.render(() => useSelectedMangaFilters(1, withScanlators, "plus", true))
    act(() => filters.current.setSelectedLanguage({ mId: 1, language: "en" }))
    expect(filters.current.selectedFilters).toEqual({ scanlators: ["A"], language: "en" })
    await waitFor(() =>
        expect(writes()).toEqual([patch(1, { filter: { provider: "plus", scanlators: ["A"], language: "en" } })]),
    )
})

test("saves changes to one manga one after another, and adds them to the cached preferences", async () => {
    start({ 1: "dex", 2: "dex" })
    queryClient.setQueryData(PREFERENCES, { entries: { 1: { provider: "dex" }, 3: { provider: "dex" } } })
    const send = vi.spyOn(globalThis, "fetch")
    const sentBeforeAnswer: number[] = []
    server.replies = {
        get "PATCH /manga/preferences/1"() {
            sentBeforeAnswer.push(send.mock.calls.filter(([url]) => String(url).endsWith("/1")).length)
            return { provider: "plus", filters: {} }
        },
        "PATCH /manga/preferences/2": undefined,
    }
    const stored = server.render(() => useStoredMangaProviders(installed))
    for (const provider of ["local-manga", "plus"]) {
        act(() => void stored.current.overwriteStoredProvidersWith(provider))
    }
    await waitFor(() => expect(writes()).toHaveLength(4))
    expect(sentBeforeAnswer).toEqual([1, 2])
    const entries = { 1: { provider: "plus", filters: {} }, 2: { provider: "plus" }, 3: { provider: "dex" } }
    await waitFor(() => expect(queryClient.getQueryData(PREFERENCES)).toEqual({ entries }))
})

test.each([
    ["fails", () => server.refused.add("PATCH /manga/preferences/1")],
    ["succeeds with an error in the response", () => refuseInReply()],
])("if the request to save a provider %s, shows an error and invalidates the cached preferences", async (_, fail) => {
    fail()
    start({ 1: "dex" })
    queryClient.setQueryData(PREFERENCES, { entries: { 1: { provider: "dex" } } })
    const selection = server.render(() => useSelectedMangaProvider(1))
    act(() => selection.current.setSelectedProvider({ mId: 1, provider: "plus" }))
    await waitFor(() => expect(server.events).toContain("error: Could not save manga preference"))
    await waitFor(() => expect(queryClient.getQueryState(PREFERENCES)?.isInvalidated).toBe(true))
})

function refuseInReply() {
    server.replies["PATCH /manga/preferences/1"] = Response.json({ error: "locked" })
}

test("doesn't cache a saved change if no preferences are cached", async () => {
    start({ 1: "dex" })
    const selection = server.render(() => useSelectedMangaProvider(1))
    act(() => selection.current.setSelectedProvider({ mId: 1, provider: "plus" }))
    await waitFor(() => expect(writes()).toHaveLength(1))
    expect(queryClient.getQueryData(PREFERENCES)).toBeUndefined()
})

test("the save function waits until the server has saved a provider that was just selected", async () => {
    start({ 1: "dex" })
    const hooks = server.render(() => ({
        choose: useChooseMangaProviders(),
        keep: useSaveMangaProvider(1, "plus", true),
    }))
    await act(async () => {
        void hooks.current.choose({ 1: "plus" })
        expect(await hooks.current.keep()).toBe(true)
    })
    expect(writes()).toContain(patch(1, { provider: "plus" }))
})
