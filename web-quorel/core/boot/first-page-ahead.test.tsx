/*
 * Checks what the prefetch requests for a given address and server status, and how the pages'
 * hooks then use the results. Each test awaits `prefetchFirstPage`, then compares the fake
 * server's events with the exact list of expected requests. The hooks rendered afterwards read the
 * same query cache, so an extra event means that prefetched data wasn't reused.
 */
import { cleanup, waitFor } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { useGetLibraryCollection } from "../api/anime-collection"
import { useGetAnimeEntry } from "../api/anime-entries"
import { createFakeServer } from "../api/fake-server"
import { useGetStatus } from "../api/status"
import type { ServerStatus } from "../records/server-status"
import { appStore } from "../state/app-store"
import { serverAuthTokenAtom } from "../state/server-auth-token"
import { serverStatusAtom } from "../state/server-status"
import { prefetchFirstPage } from "./first-page-prefetch"

// The prefetch imports these modules for real pages. Empty ones keep the tests from loading the
// pages' code.
vi.mock("@/shell/main-layout-route", () => ({}))
vi.mock("@/library/home/home-screen", () => ({}))
vi.mock("@/entry/page/anime-entry-page", () => ({}))

const server = createFakeServer()

const STATUS = "GET /status"
const LIBRARY = "GET /library/collection"
/**
 * The status comes first because the other requests wait for it. Those start together, in the
 * order of the prefetch's own list.
 */
const HOME = [STATUS, LIBRARY, "GET /status/home-items", "GET /continuity/history"]

const OPEN: ServerStatus = { serverReady: true, settings: {}, user: {} }

beforeEach(() => {
    server.replies[STATUS] = OPEN
})

// The prefetch writes the status to the shared store, and one test stores a token. Either would
// otherwise leak into the next test.
afterEach(() => {
    cleanup()
    appStore.set(serverStatusAtom, undefined)
    appStore.set(serverAuthTokenAtom, undefined)
})

// A closed gate or an offline server leaves just the status request. So do pages without
// prefetched data, such as `/settings` or an entry without an ID. The login page and the splash
// screens request nothing at all.
test.each<[string, ServerStatus, string[]]>([
    ["/", OPEN, HOME],
    ["/", { ...OPEN, serverHasPassword: true }, [STATUS]],
    ["/", { ...OPEN, serverReady: false }, [STATUS]],
    ["/", { ...OPEN, settings: undefined }, [STATUS]],
    ["/", { ...OPEN, updating: true }, [STATUS]],
    ["/", { ...OPEN, user: null }, [STATUS]],
    ["/", { ...OPEN, isOffline: true }, [STATUS]],
    ["/entry?id=21", OPEN, [STATUS, "GET /library/anime-entry/21"]],
    ["/entry?id=21", { ...OPEN, user: null }, [STATUS]],
    ["/entry", OPEN, [STATUS]],
    ["/settings", OPEN, [STATUS]],
    ["/public/auth", OPEN, []],
    ["/splashscreen", OPEN, []],
    ["/splashscreen/crash", OPEN, []],
])("requests the data of %s if the status %o allows it", async (address, status, requests) => {
    server.replies[STATUS] = status
    await prefetchFirstPage(address)
    expect(server.events).toEqual(requests)
})

test("requests the library of a password-protected server if a token is stored", async () => {
    server.replies[STATUS] = { ...OPEN, serverHasPassword: true }
    appStore.set(serverAuthTokenAtom, "digest")
    await prefetchFirstPage("/")
    expect(server.events).toEqual(HOME)
})

test("hooks use the prefetched data without another request, but only until the first refetch", async () => {
    server.replies[LIBRARY] = { lists: [] }
    await prefetchFirstPage("/")
    const library = server.render(() => [useGetStatus().data, useGetLibraryCollection()] as const)
    expect(library.current[0]).toEqual(OPEN)
    expect(library.current[1].data).toEqual({ lists: [] })
    // The refetch is the second update of this data, which ends its 10 s of freshness. The hook
    // mounted below therefore sends a third library request.
    await library.current[1].refetch()
    expect(server.events).toEqual([...HOME, LIBRARY])

    server.render(() => useGetLibraryCollection())
    await waitFor(() => expect(server.events).toEqual([...HOME, LIBRARY, LIBRARY]))
})

test("the anime page uses the prefetched entry", async () => {
    server.replies["GET /library/anime-entry/21"] = { mediaId: 21 }
    await prefetchFirstPage("/entry?id=21")
    // The prefetch caches the entry under the ID from the URL, the string "21". The hook gets the
    // number 21 and must still find that entry.
    const entry = server.render(() => useGetAnimeEntry(21))
    expect(entry.current.data).toEqual({ mediaId: 21 })
    await entry.current.refetch()
    expect(server.events).toEqual([STATUS, "GET /library/anime-entry/21", "GET /library/anime-entry/21"])
})

test("the page requests the status again if prefetching it failed", async () => {
    server.refused.add(STATUS)
    // Resolves despite the refused request, leaving neither cached data nor a stored status. The
    // hook below then sends the second status request.
    await prefetchFirstPage("/")
    server.refused.clear()
    const status = server.render(() => useGetStatus())
    await waitFor(() => expect(status.current.data).toEqual(OPEN))
    expect(server.events).toEqual([STATUS, STATUS])
})
