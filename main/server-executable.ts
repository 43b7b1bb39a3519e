import { join } from "node:path"
import { app } from "electron"
import { createScopedLogger } from "./log"
import { isDevelopment, resourcesFolder } from "./run-mode"
import { DESKTOP_SERVER_DEV_PORT } from "./server-address"
import { getServerFileName } from "./server-file-name"

const log = createScopedLogger("Server")

export function getServerExecutable() {
    const folder = isDevelopment() ? app.getAppPath() : resourcesFolder()
    return join(folder, "binaries", getServerFileName(process.platform, process.arch))
}

export function getServerArguments() {
    const sidecar = ["-desktop-sidecar", "true"]
    if (!isDevelopment()) return sidecar
    const testFolder = process.env.TEST_DATADIR
    if (testFolder) log.info("Using TEST_DATADIR", testFolder)
    const dataFolder = testFolder || join(app.getPath("appData"), "Tovarin-dev")
    return ["-port", String(DESKTOP_SERVER_DEV_PORT), "-datadir", dataFolder, ...sidecar]
}
