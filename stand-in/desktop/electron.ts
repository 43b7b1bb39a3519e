import { app } from "./app"
import { obeyDriver } from "./driver"

export * from "./api"

obeyDriver()
for (const signal of ["SIGINT", "SIGTERM", "SIGHUP"] as const) process.on(signal, () => app.quit())

// After the main process has loaded and has said what it wants of the engine.
setImmediate(() => {
    app.start().catch((error) => {
        console.error("The application could not start.", error)
        process.exit(1)
    })
})
