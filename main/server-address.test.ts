import { afterEach, expect, test, vi } from "vitest"
import { getDesktopServerPort } from "./server-address"

vi.mock("electron", () => ({}))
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
