import { expect, test } from "vitest"
import { getServerFileName } from "./server-file-name"

test.each([
    ["win32", "x64", "tovarin-server-windows.exe"],
    ["darwin", "arm64", "tovarin-server-darwin-arm64"],
    ["darwin", "x64", "tovarin-server-darwin-amd64"],
    ["linux", "arm64", "tovarin-server-linux-arm64"],
    ["linux", "x64", "tovarin-server-linux-amd64"],
] as const)("on %s with an %s processor, the server is %s", (platform, processor, name) => {
    expect(getServerFileName(platform, processor)).toBe(name)
})
