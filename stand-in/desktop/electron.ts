import { app } from "./app"
import { handleDriverCommands } from "./driver"

export * from "./api"

handleDriverCommands()
for (const signal of ["SIGINT", "SIGTERM", "SIGHUP"] as const) process.on(signal, () => app.quit())

// Start after the main process's script has loaded, because the script adds command-line switches for Chromium.
setImmediate(() => {
    app.start().catch((error) => {
        console.error("The application could not start.", error)
        process.exit(1)
    })
})
