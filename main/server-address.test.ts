import { net } from "electron"
import { afterEach, expect, test, vi } from "vitest"
import { getDesktopServerPort, isDesktopServerReachable } from "./server-address"

vi.mock("electron", () => ({ net: { fetch: vi.fn() } }))
afterEach(() => {
    vi.unstubAllEnvs()
})

test.each([
    ["8080", 8080],
    [" +8080abc", 8080],
    [undefined, 43211],
    ["0", 43211],
    ["-8080", 43211],
    ["abc", 43211],
])("with TOVARIN_SERVER_PORT %j, expects the server on port %i", (value, port) => {
    vi.stubEnv("TOVARIN_SERVER_PORT", value)
    expect(getDesktopServerPort()).toBe(port)
})

test("uses a different port in development mode", () => {
    vi.stubEnv("TOVARIN_SERVER_PORT", "8080")
    vi.stubEnv("QUOREL_MODE", "development")
    expect(getDesktopServerPort()).toBe(43000)
})

test("the server is reachable only if it responds without an error", async () => {
    vi.stubEnv("TOVARIN_SERVER_PORT", "8080")
    vi.mocked(net.fetch)
        .mockResolvedValueOnce(Response.json({}))
        .mockResolvedValueOnce(Response.json({}, { status: 500 }))
        .mockRejectedValueOnce(new Error("Connection refused"))
    for (const isReachable of [true, false, false]) expect(await isDesktopServerReachable()).toBe(isReachable)
    expect(net.fetch).toHaveBeenCalledWith("http://127.0.0.1:8080/api/v1/status", expect.anything())
})
