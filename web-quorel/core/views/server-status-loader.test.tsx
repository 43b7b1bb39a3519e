import { QueryClientProvider } from "@tanstack/react-query"
import { act, render } from "@testing-library/react"
import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { FakeWebSocket } from "../socket/fake-websocket"
import { WebsocketContext } from "../socket/socket-state"
import { appStore } from "../state/app-store"
import { queryClient } from "../state/query-client"
import { serverStatusAtom } from "../state/server-status"
import { ServerStatusLoader } from "./server-status-loader"

let status: object
const fetchStatus = vi.fn(async () => Response.json({ data: status }))

beforeEach(() => {
    vi.useFakeTimers()
    vi.stubGlobal("fetch", fetchStatus)
    vi.spyOn(console, "info").mockReturnValue()
})

afterEach(() => {
    vi.useRealTimers()
    vi.restoreAllMocks()
    vi.unstubAllGlobals()
    fetchStatus.mockClear()
    queryClient.clear()
    appStore.set(serverStatusAtom, undefined)
})

const pass = (milliseconds: number) => act(() => vi.advanceTimersByTimeAsync(milliseconds))

test("asks every two seconds until the server is ready, then when the server says so", async () => {
    const socket = new FakeWebSocket("ws://server")
    status = { serverReady: false }
    render(
        <QueryClientProvider client={queryClient}>
            <WebsocketContext value={socket.asSocket()}>
                <ServerStatusLoader />
            </WebsocketContext>
        </QueryClientProvider>,
    )
    await pass(100)
    expect(appStore.get(serverStatusAtom)).toEqual({ serverReady: false })

    status = { serverReady: true, settings: { torrent: { qbittorrentPassword: "hidden" } } }
    await pass(2000)
    expect(appStore.get(serverStatusAtom)).toEqual(status)
    await pass(10_000)
    expect(fetchStatus).toHaveBeenCalledTimes(2)

    status = { serverReady: true, version: "2" }
    socket.push({ type: "settings-changed", payload: null })
    await pass(100)
    expect(appStore.get(serverStatusAtom)).toEqual(status)
    expect(JSON.stringify(vi.mocked(console.info).mock.calls)).not.toContain("hidden")
})
