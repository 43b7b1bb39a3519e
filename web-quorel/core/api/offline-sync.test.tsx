import { act } from "@testing-library/react"
import { expect, test, vi } from "vitest"
import { createFakeServer } from "./fake-server"
import { useSetOfflineMode } from "./offline-sync"

const server = createFakeServer()

test.each([
    [true, "Offline mode enabled", "/offline"],
    [false, "Offline mode disabled", "/"],
    [undefined, "Offline mode disabled", "/"],
])("opens the start page of the new mode if the server responds with %s", async (isOffline, text, page) => {
    const load = vi.spyOn(location, "assign").mockImplementation(() => {})
    server.replies["POST /local/offline"] = isOffline
    const change = server.render(() => useSetOfflineMode())
    await act(() => change.current.mutateAsync({ enabled: true }))
    expect(server.events.at(-1)).toBe(`success: ${text}`)
    expect(load).toHaveBeenCalledExactlyOnceWith(page)
})
