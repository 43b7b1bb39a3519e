import { spawnSync } from "node:child_process"
import { existsSync, readFileSync } from "node:fs"
import { createRequire } from "node:module"
import { dirname, join } from "node:path"

/** The installed runtime's program. Its package fetches it on first use; where that fails there is none. */
export function findElectronBinary(projectFolder: string): string | undefined {
    const manifest = createRequire(join(projectFolder, "package.json")).resolve("electron/package.json")
    const packageFolder = dirname(manifest)
    if (!installedBinary(packageFolder)) {
        spawnSync(process.execPath, [join(packageFolder, "install.js")], { stdio: "ignore", timeout: 300_000 })
    }
    return installedBinary(packageFolder)
}

function installedBinary(packageFolder: string): string | undefined {
    const pathFile = join(packageFolder, "path.txt")
    if (!existsSync(pathFile)) return undefined
    const binary = join(packageFolder, "dist", readFileSync(pathFile, "utf8"))
    return existsSync(binary) ? binary : undefined
}
