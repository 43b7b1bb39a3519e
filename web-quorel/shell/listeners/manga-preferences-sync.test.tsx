import { waitFor } from "@testing-library/react"
import { afterEach, beforeEach, expect, test } from "vitest"
import { createFakeServer } from "@/core/api/fake-server"
import { renderWithServerEvents } from "@/core/socket/render-with-server-events"
import { appStore } from "@/core/state/app-store"
import {
    mangaEntryFiltersAtom,
    mangaEntryProviderAtom,
    mangaPreferencesSyncedAtom,
} from "@/manga/preferences/manga-preferences"
import { MangaPreferencesSync } from "./manga-preferences-sync"

const server = createFakeServer()
const IMPORT = "POST /manga/preferences/import"
const preferences = (providers: Record<string, string>) => ({
    entries: Object.fromEntries(Object.entries(providers).map(([id, provider]) => [id, { provider, filters: {} }])),
})
const device = () => [appStore.get(mangaEntryProviderAtom), appStore.get(mangaPreferencesSyncedAtom)]

beforeEach(() => {
    server.replies["GET /manga/preferences"] = preferences({ 31: "theirs" })
    appStore.set(mangaEntryProviderAtom, { 30: "mine" })
    appStore.set(mangaEntryFiltersAtom, {})
})

afterEach(() => appStore.set(mangaPreferencesSyncedAtom, false))

test("the device's choices join the server's, then follow them", async () => {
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

test("a failed import leaves the device's choices, and is tried again with what they are by then", async () => {
    server.refused.add(IMPORT)
    const { push } = renderWithServerEvents(<MangaPreferencesSync />)
    await waitFor(() => expect(server.events.at(-1)).toContain("error:"))
    expect(device()).toEqual([{ 30: "mine" }, false])

    server.refused.clear()
    server.replies[IMPORT] = undefined
    appStore.set(mangaEntryProviderAtom, { 30: "mine", 32: "new" })
    await push("manga-preferences-updated")
    await waitFor(() => expect(device()).toEqual([{ 31: "theirs" }, true]))
    expect(server.events.at(-1)).toBe(`${IMPORT} ${JSON.stringify(preferences({ 30: "mine", 32: "new" }))}`)
})
