// Serves the client to browsers with hot reload, and runs the server that the client uses.

import { spawn } from "node:child_process"
import { readdirSync } from "node:fs"
import { createRequire } from "node:module"
import { dirname, join } from "node:path"

const binaries = join(dirname(import.meta.dirname), "application/binaries")
const server = readdirSync(binaries).find((name) => name.startsWith("tovarin-server"))
if (!server) throw new Error(`No server program in ${binaries}`)

/**
 * Vite is resolved from the working directory's package.json, not from this script's folder, so
 * start this in the folder of the project that has Vite installed.
 */
const vite = join(
    dirname(createRequire(join(process.cwd(), "package.json")).resolve("vite/package.json")),
    "bin/vite.js",
)
const programs = [
    spawn(join(binaries, server), ["-desktop-sidecar", "true"], { stdio: "inherit" }),
    spawn(process.execPath, [vite], { stdio: "inherit" }),
]

for (const program of programs) {
    program.on("exit", (code) => {
        // The first exit decides the exit code, because `??=` ignores later ones. A program ended
        // by a signal reports null, which becomes 1.
        process.exitCode ??= code ?? 1
        for (const other of programs) other.kill()
    })
}
// With these handlers, a signal no longer ends this process directly, so it lives until both
// programs have exited.
for (const signal of ["SIGINT", "SIGTERM"] as const) {
    process.on(signal, () => {
        for (const program of programs) program.kill(signal)
    })
}
