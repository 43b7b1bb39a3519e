/*
 * Tests the debrid hooks against a fake server whose `events` array records requests, toasts and
 * the test's own callback in one sequence. Each test clears or counts that array, so it checks the
 * order and number of effects and not just the data that a hook returns.
 */
import { act, waitFor } from "@testing-library/react"
import { expect, test } from "vitest"
import { useDebridAddTorrents, useDebridGetTorrentFilePreviews, useDebridGetTorrents } from "./debrid"
import { createFakeServer } from "./fake-server"
import { useSaveDebridSettings } from "./settings-record"
import { useGetStatus } from "./status"

const server = createFakeServer()

test("after adding a torrent, runs the callback, then shows a toast, then refetches the list", async () => {
    const torrents = server.render(() => useDebridGetTorrents())
    await waitFor(() => expect(torrents.current.isSuccess).toBe(true))
    server.events = []
    // The arrow function reads `server.events` when it runs, so it writes to the array that was
    // assigned last.
    const add = server.render(() => useDebridAddTorrents(() => server.events.push("callback")))
    await act(() => add.current.mutateAsync({ torrents: [], destination: "/anime", media: {} }))
    // `slice(1)` skips the POST request itself and leaves only what follows it.
    expect(server.events.slice(1)).toEqual(["callback", "success: Torrent added", "GET /debrid/torrents"])

    server.events = []
    server.refused.add("POST /debrid/torrents")
    // `mutateAsync` rejects when the server refuses, so the rejection is swallowed here to let the
    // test reach its assertion.
    await act(() => add.current.mutateAsync({ torrents: [], destination: "/anime", media: {} }).catch(() => {}))
    expect(server.events.slice(1)).toEqual(["error: Error: refused"])
})

test("requests a torrent's files only once, regardless of the episode", async () => {
    const torrent = { infoHash: "a1" }
    server.render(() => useDebridGetTorrentFilePreviews({ torrent, episodeNumber: 1 }))
    const second = server.render(() => useDebridGetTorrentFilePreviews({ torrent, episodeNumber: 2 }))
    // An undefined torrent must not cause a request, or the count below would exceed one.
    server.render(() => useDebridGetTorrentFilePreviews({ torrent: undefined }))
    await waitFor(() => expect(second.current.isSuccess).toBe(true))
    expect(server.events).toHaveLength(1)
})

test("refetches the status after saving settings, because the status contains them", async () => {
    const status = server.render(() => useGetStatus())
    await waitFor(() => expect(status.current.isSuccess).toBe(true))
    server.events = []
    // `enabled` is missing from the saved change, so its presence in the PATCH body shows that the
    // change is merged into the fetched settings.
    server.replies["GET /debrid/settings"] = { provider: "none", enabled: true }
    const save = server.render(() => useSaveDebridSettings())
    await act(() => save.current.mutateAsync({ provider: "torbox" }))
    expect(server.events).toEqual([
        "GET /debrid/settings",
        'PATCH /debrid/settings {"settings":{"provider":"torbox","enabled":true}}',
        "GET /status",
    ])
})
