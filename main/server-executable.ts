import { join } from "node:path"
import { app } from "electron"
import { createScopedLogger } from "./log"
import { isDevelopment, resourcesFolder } from "./run-mode"
import { DESKTOP_SERVER_DEV_PORT } from "./server-address"

const log = createScopedLogger("Server")

export function getServerExecutable() {
    const folder = isDevelopment() ? app.getAppPath() : resourcesFolder()
    return join(folder, "binaries", getServerFileName(process.platform, process.arch))
}

export function getServerFileName(platform: NodeJS.Platform, processor: NodeJS.Architecture) {
    if (platform === "win32") return "tovarin-server-windows.exe"
    const system = platform === "darwin" ? "darwin" : "linux"
    return `tovarin-server-${system}-${processor === "arm64" ? "arm64" : "amd64"}`
}

export function getServerArguments() {
    const sidecar = ["-desktop-sidecar", "true"]
    if (!isDevelopment()) return sidecar
    const testFolder = process.env.TEST_DATADIR
    if (testFolder) log.info("Using TEST_DATADIR", testFolder)
    const dataFolder = testFolder || join(app.getPath("appData"), "Tovarin-dev")
    return ["-port", String(DESKTOP_SERVER_DEV_PORT), "-datadir", dataFolder, ...sidecar]
}
