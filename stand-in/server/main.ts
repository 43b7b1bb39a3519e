#!/usr/bin/env node
import { homedir } from "node:os"
import { join } from "node:path"
import type { LibrarySize } from "./library/sample-library"
import { endWithParent } from "./parent-process"
import { startServer } from "./server"

const DEFAULT_PORT = 43211

const {
    TOVARIN_SERVER_PORT,
    STAND_IN_LIBRARY,
    STAND_IN_PASSWORD,
    STAND_IN_LISTEN_AFTER,
    STAND_IN_EXIT_AFTER,
    STAND_IN_EXIT_CODE,
    STAND_IN_END_AFTER,
} = process.env

/**
 * Reads the value that follows a flag with a single dash, as in `-port 5000`. Returns undefined if
 * the flag is absent, so callers can fall back with `??`.
 */
function argument(name: string) {
    const position = process.argv.indexOf(`-${name}`)
    return position < 0 ? undefined : process.argv[position + 1]
}

const isDesktopSidecar = argument("desktop-sidecar") === "true"
if (isDesktopSidecar) endWithParent()

/**
 * Stays undefined until `startServer` has finished, so `end` must cope with a signal that arrives
 * earlier.
 */
let server: Awaited<ReturnType<typeof startServer>> | undefined

/**
 * Closes the server immediately. To simulate a process that exits slowly, `STAND_IN_END_AFTER` delays the exit by that
 * many ms.
 */
function end() {
    server?.close()
    setTimeout(() => process.exit(), Number(STAND_IN_END_AFTER ?? 0))
}
// A listener for these signals replaces Node's default of terminating, so `end` has to exit the
// process itself.
for (const signal of ["SIGTERM", "SIGINT"] as const) process.on(signal, end)

if (STAND_IN_EXIT_AFTER) setTimeout(() => process.exit(Number(STAND_IN_EXIT_CODE ?? 0)), Number(STAND_IN_EXIT_AFTER))

setTimeout(listen, Number(STAND_IN_LISTEN_AFTER ?? 0))

async function listen() {
    // The flag wins over the environment variable. `||` makes an empty variable count as unset,
    // where `??` would turn it into port 0.
    server = await startServer({
        port: Number(argument("port") ?? (TOVARIN_SERVER_PORT || DEFAULT_PORT)),
        password: STAND_IN_PASSWORD,
        librarySize: (STAND_IN_LIBRARY || "normal") as LibrarySize,
        dataFolder: argument("datadir") ?? join(homedir(), "Tovarin"),
        isDesktopSidecar,
    })
    console.log(`Tovarin stand-in listens on http://127.0.0.1:${server.port}`)
}
