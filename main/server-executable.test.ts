import { join } from "node:path"
import { app } from "electron"
import { afterEach, expect, test, vi } from "vitest"
import { getServerArguments, getServerExecutable } from "./server-executable"

vi.mock("electron", () => ({ app: { getAppPath: () => "/application", getPath: () => "/data" } }))
vi.mock("./server-file-name", () => ({ getServerFileName: () => "server" }))
Object.assign(process, { resourcesPath: "/resources" })
afterEach(() => void vi.unstubAllEnvs())

test("the installed application starts the server that was installed with it", () => {
    Object.assign(app, { isPackaged: true })
    expect(getServerExecutable()).toBe(join("/resources/binaries/server"))
    expect(getServerArguments()).toEqual(["-desktop-sidecar", "true"])
})

test("in development mode, the server uses its own port and library", () => {
    vi.stubEnv("QUOREL_MODE", "development")
    vi.stubEnv("TEST_DATADIR", undefined)
    expect(getServerExecutable()).toBe(join("/application/binaries/server"))
    expect(getServerArguments()).toEqual([
        "-port",
        "43000",
        "-datadir",
        join("/data/Tovarin-dev"),
        "-desktop-sidecar",
        "true",
    ])
})
