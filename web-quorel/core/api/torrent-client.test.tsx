import { act, waitFor } from "@testing-library/react"
import { expect, test, vi } from "vitest"
import { createFakeServer } from "./fake-server"
import { useGetStatus } from "./status"
import {
    useGetActiveTorrentList,
    useGetBuiltInTorrentDetails,
    useSetTorrentSpeedLimits,
    useTorrentClientAction,
} from "./torrent-client"

const server = createFakeServer()

test.each([
    [{}, ""],
    [{ category: "tv" }, "?category=tv&"],
    [{ sort: "name" }, "?sort=name"],
    [{ category: "old & new", sort: "name-desc" }, "?category=old%20%26%20new&sort=name-desc"],
])("requests the torrents for %j from /torrent-client/list%s", async (options, query) => {
    const list = server.render(() => useGetActiveTorrentList(options))
    await waitFor(() => expect(list.current.isSuccess).toBe(true))
    expect(server.events).toEqual([`GET /torrent-client/list${query}`])
})

test("an action refetches the list and the details of all torrents, and some actions show a toast", async () => {
    const shown = server.render(() => [
        useGetActiveTorrentList(),
        useGetBuiltInTorrentDetails("a&1"),
        useGetBuiltInTorrentDetails("b2"),
        useGetStatus(),
    ])
    server.render(() => useGetBuiltInTorrentDetails(""))
    await waitFor(() => expect(shown.current.every((query) => query.isSuccess)).toBe(true))
    server.events = []
    const refetches = [
        "GET /torrent-client/list",
        "GET /torrent-client/details?hash=a%261",
        "GET /torrent-client/details?hash=b2",
    ]
    const action = server.render(() => useTorrentClientAction())
    await act(() => action.current.mutateAsync({ action: "pause", hash: "a&1" }))
    expect(server.events.slice(1)).toEqual(refetches)

    server.events = []
    await act(() => action.current.mutateAsync({ action: "rename", hash: "b2", name: "Rain" }))
    expect(server.events.slice(1)).toEqual([...refetches, "success: Torrent renamed"])
})

test("changes one speed limit and keeps the server's value of the other", async () => {
    server.replies["GET /status"] = { settings: { torrent: { tovarinDownloadLimit: 70, tovarinUploadLimit: 20 } } }
    const limits = server.render(() => useSetTorrentSpeedLimits())
    await act(() => limits.current.mutateAsync({ uploadLimit: 0 }))
    expect(server.events.slice(1)).toEqual([
        'POST /torrent-client/action {"action":"set-limits","downloadLimit":70,"uploadLimit":0}',
        "success: Global speed limits updated",
    ])
})

test.each(["before the first reply", "after it"])(
    "an outage that starts %s shows one toast, and so does the next outage",
    async (start) => {
        vi.useFakeTimers()
        const poll = "GET /torrent-client/details?hash=a1"
        const pollsPass = () => act(() => vi.advanceTimersByTimeAsync(5000))
        const toasts = () => server.events.filter((event) => event.startsWith("error"))
        if (start === "before the first reply") server.refused.add(poll)
        server.render(() => useGetBuiltInTorrentDetails("a1"))
        await pollsPass()
        server.refused.add(poll)
        await pollsPass()
        expect(toasts()).toHaveLength(1)

        server.refused.clear()
        await pollsPass()
        server.refused.add(poll)
        await pollsPass()
        expect(toasts()).toHaveLength(2)
    },
)
