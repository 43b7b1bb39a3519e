import { act, waitFor } from "@testing-library/react"
import { expect, test, vi } from "vitest"
import { copyToClipboard } from "../browser/clipboard"
import { createFakeServer } from "./fake-server"
import { useGetLatestLogContent, useGetLogContent, useGetMemoryStats } from "./status"

vi.mock("../browser/clipboard")

const server = createFakeServer()

test("copies the latest log if there is one", async () => {
    const request = "GET /logs/latest"
    const latestLog = server.render(() => useGetLatestLogContent())
    server.replies[request] = "scan started"
    await act(() => latestLog.current.mutateAsync())
    expect(copyToClipboard).toHaveBeenCalledExactlyOnceWith("scan started")

    server.replies[request] = ""
    await act(() => latestLog.current.mutateAsync())
    expect(copyToClipboard).toHaveBeenCalledOnce()

    server.replies[request] = "scan ended"
    vi.mocked(copyToClipboard).mockRejectedValueOnce(new Error("not allowed"))
    await act(() => latestLog.current.mutateAsync())
    expect(server.events.filter((event) => event !== request)).toEqual([
        "success: Copied to clipboard",
        "error: Couldn't fetch logs",
        "error: Failed to copy logs: not allowed",
    ])
})

test("a log's name can't change the URL path", async () => {
    const logs = server.render(() => ["scan 1/2.log", ".."].map((name) => useGetLogContent(name)))
    await waitFor(() =>
        expect(logs.current.map(({ isSuccess, isError }) => [isSuccess, isError])).toEqual([
            [true, false],
            [false, true],
        ]),
    )
    expect(server.events.filter((event) => event.startsWith("GET"))).toEqual(["GET /log/scan%201%2F2.log"])
})

test("loads memory statistics only when the caller requests them", async () => {
    const stats = server.render(() => useGetMemoryStats())
    expect(stats.current.isFetching).toBe(false)
    await act(() => stats.current.refetch())
    expect(server.events).toEqual(["GET /memory/stats"])
})
