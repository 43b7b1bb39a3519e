import { spawnSync } from "node:child_process"
import { existsSync, readFileSync } from "node:fs"
import { createRequire } from "node:module"
import { dirname, join } from "node:path"

/**
 * Runs the installer of Electron's package, but reports the cause of a network failure instead of only "fetch failed".
 */
const INSTALL = `
    Error.stackTraceLimit = 0
    const send = fetch
    globalThis.fetch = (...request) => send(...request).catch((error) => { throw error.cause ?? error })
    require(process.argv[1])
`

/** Returns the path of Electron's program, which is downloaded on first use. Undefined if the download fails. */
export function findElectronBinary(projectFolder: string): string | undefined {
    const manifest = createRequire(join(projectFolder, "package.json")).resolve("electron/package.json")
    const packageFolder = dirname(manifest)
    const installed = installedBinary(packageFolder)
    if (installed) return installed

    console.log(`Fetching Electron ${JSON.parse(readFileSync(manifest, "utf8")).version} (over 100 MB) …`)
    spawnSync(process.execPath, ["-e", INSTALL, join(packageFolder, "install.js")], {
        stdio: "inherit",
        // Electron must have Node's architecture, because the build only contains the server program for that
        // architecture.
        env: { npm_config_arch: process.arch, ...process.env },
    })
    const fetched = installedBinary(packageFolder)
    if (!fetched) console.error("Electron couldn't be fetched, so Quorel opens in Chromium.")
    return fetched
}

function installedBinary(packageFolder: string): string | undefined {
    const pathFile = join(packageFolder, "path.txt")
    if (!existsSync(pathFile)) return undefined
    const binary = join(packageFolder, "dist", readFileSync(pathFile, "utf8"))
    return existsSync(binary) ? binary : undefined
}
