import { app, dialog } from "electron"
import { setupChromiumFlags } from "./chromium-switches"
import { setupCustomProtocol } from "./content-protocol"
import { createScopedLogger, formatError, messageOf, setupLogging } from "./log"
import { handleActivation, handleSecondLaunch } from "./main-window-display"
import { isDevelopment } from "./run-mode"
import { startUp } from "./start-up"

const log = createScopedLogger("App")

setupLogging()
setupChromiumFlags()
setupCustomProtocol()

process.on("uncaughtException", (error) => {
    log.error("Uncaught exception", formatError(error))
    if (!app.isReady()) return
    dialog.showErrorBox(
        "An error occurred",
        `Uncaught Exception: ${messageOf(error)}\n\nCheck the logs for more details.`,
    )
})
process.on("unhandledRejection", (reason) => log.error("Unhandled rejection", formatError(reason)))
app.on("child-process-gone", (_event, details) => log.warn("Child process gone", details))

if (isDevelopment() || app.requestSingleInstanceLock()) {
    app.on("second-instance", handleSecondLaunch)
    app.on("activate", handleActivation)
    void app.whenReady().then(startUp)
} else {
    app.quit()
}
