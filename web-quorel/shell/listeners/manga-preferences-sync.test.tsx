import { act, waitFor } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { API_ENDPOINTS } from "@/core/api/endpoints"
import { createFakeServer } from "@/core/api/fake-server"
import { usePathname } from "@/core/navigation/router"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { appStore } from "@/core/state/app-store"
import { queryClient } from "@/core/state/query-client"
import {
    mangaEntryFiltersAtom,
    mangaEntryProviderAtom,
    mangaPreferencesSyncedAtom,
} from "@/manga/preferences/manga-preferences"
import { useChooseMangaProviders } from "@/manga/preferences/use-choose-manga-providers"
import { MangaPreferencesSync } from "./manga-preferences-sync"

vi.mock("@/core/navigation/router", () => ({ usePathname: vi.fn() }))

const server = createFakeServer()
const KEY = [API_ENDPOINTS.MANGA.GetMangaPreferences.key]
const GET = "GET /manga/preferences"
const IMPORT = "POST /manga/preferences/import"
const preferences = (providers: Record<string, string>) => ({
    entries: Object.fromEntries(Object.entries(providers).map(([id, provider]) => [id, { provider, filters: {} }])),
})
const device = () => [appStore.get(mangaEntryProviderAtom), appStore.get(mangaPreferencesSyncedAtom)]

beforeEach(() => {
    vi.mocked(usePathname).mockReturnValue("/")
    server.replies["GET /manga/preferences"] = preferences({ 31: "theirs" })
    appStore.set(mangaEntryProviderAtom, { 30: "mine" })
    appStore.set(mangaEntryFiltersAtom, {})
})

afterEach(() => appStore.set(mangaPreferencesSyncedAtom, false))

test("merges the device's preferences into the server's, then adopts later changes from the server", async () => {
    server.replies[IMPORT] = preferences({ 30: "mine", 31: "theirs" })
    const { push } = renderWithServerEvents(<MangaPreferencesSync />)
    await waitFor(() => expect(device()).toEqual([{ 30: "mine", 31: "theirs" }, true]))

    server.replies["GET /manga/preferences"] = preferences({ 30: "other" })
    await push("manga-preferences-updated")
    await waitFor(() => expect(device()).toEqual([{ 30: "other" }, true]))
    expect(server.events.filter((event) => event.startsWith(IMPORT))).toEqual([
        `${IMPORT} ${JSON.stringify(preferences({ 30: "mine" }))}`,
    ])
})

test.each([401, 429, 500])(
    "retries an import that failed with %i, using the device's latest preferences",
    async (status) => {
        server.replies[IMPORT] = Response.json({ error: "not now" }, { status })
        const { push } = renderWithServerEvents(<MangaPreferencesSync />)
        await waitFor(() => expect(server.events.at(-1)).toContain("error:"))
        expect(device()).toEqual([{ 30: "mine" }, false])

        server.replies[IMPORT] = undefined
        appStore.set(mangaEntryProviderAtom, { 30: "mine", 32: "new" })
        await push("manga-preferences-updated")
        await waitFor(() => expect(device()).toEqual([{ 31: "theirs" }, true]))
        expect(server.events.at(-1)).toBe(`${IMPORT} ${JSON.stringify(preferences({ 30: "mine", 32: "new" }))}`)
    },
)

test("after a failed import, retries it on each new page, but reports only the first failure", async () => {
    server.refused.add(IMPORT)
    renderWithServerEvents(<MangaPreferencesSync />)
    await waitFor(() => expect(server.events.at(-1)).toBe("error: Error: refused"))
    const open = (pathname: string) => {
        vi.mocked(usePathname).mockReturnValue(pathname)
        act(() => appStore.set(mangaEntryProviderAtom, { 30: pathname }))
    }
    const imports = () => server.events.filter((event) => event.startsWith(IMPORT))

    open("/manga")
    await waitFor(() => expect(imports()).toHaveLength(2))
    server.refused.add(GET)
    open("/settings")
    await waitFor(() => expect(server.events.at(-1)).toBe(GET))
    server.refused.clear()
    server.replies[IMPORT] = undefined
    open("/lists")
    await waitFor(() => expect(device()).toEqual([{ 31: "theirs" }, true]))
    expect(imports()).toHaveLength(3)
    expect(server.events.filter((event) => event.startsWith("error"))).toHaveLength(1)
})

test("if the server rejects the device's preferences, adopts the server's, but keeps those that exist only on the device", async () => {
    appStore.set(mangaEntryProviderAtom, { 30: "mine", 31: "mine" })
    server.replies[IMPORT] = Response.json({ error: "too many" }, { status: 413 })
    const { push } = renderWithServerEvents(<MangaPreferencesSync />)
    await waitFor(() => expect(device()).toEqual([{ 30: "mine", 31: "theirs" }, true]))

    server.replies["GET /manga/preferences"] = preferences({ 31: "other" })
    await push("manga-preferences-updated")
    await waitFor(() => expect(device()).toEqual([{ 30: "mine", 31: "other" }, true]))
    expect(server.events.filter((event) => event.startsWith(IMPORT))).toHaveLength(1)
})

test("a response that is older than the latest choices doesn't undo them", async () => {
    let stored = "theirs"
    server.replies = {
        [IMPORT]: undefined,
        get "GET /manga/preferences"() {
            return preferences({ 31: stored })
        },
        get "PATCH /manga/preferences/31"() {
            stored = server.getBodies("PATCH /manga/preferences/31").at(-1).provider
            return preferences({ 31: stored }).entries[31]
        },
    }
    const { push } = renderWithServerEvents(<MangaPreferencesSync />)
    await waitFor(() => expect(device()).toEqual([{ 31: "theirs" }, true]))

    const seen = new Set<string | undefined>()
    const stop = appStore.sub(mangaEntryProviderAtom, () => seen.add(appStore.get(mangaEntryProviderAtom)[31]))
    const choose = server.render(() => useChooseMangaProviders()).current
    for (const provider of ["first", "second"]) act(() => void choose({ 31: provider }))
    seen.clear()
    await push("manga-preferences-updated")
    await waitFor(() => expect(queryClient.getQueryData(KEY)).toEqual(preferences({ 31: "second" })))
    await waitFor(() => expect(queryClient.isFetching()).toBe(0))
    expect([...seen]).toEqual(["second"])
    stop()
})
