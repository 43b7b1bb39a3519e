import { mkdirSync, rmSync, writeFileSync } from "node:fs"
import { join } from "node:path"
import { app } from "electron"

const MPVCORE_MAX_CONFIG_BYTES = 1024 * 1024

/** Writes the user's `mpv.conf` and returns its path. Deletes the file and returns null if the content is blank. */
export function writePlayerConfig(content: unknown): string | null {
    if (typeof content !== "string") throw new Error("MPV config must be text")
    const folder = join(app.getPath("userData"), "mpvcore")
    const path = join(folder, "mpv.conf")
    if (!content.trim()) {
        rmSync(path, { force: true })
        return null
    }
    if (Buffer.byteLength(content) > MPVCORE_MAX_CONFIG_BYTES) throw new Error("MPV config exceeds the 1 MiB limit")
    mkdirSync(folder, { recursive: true })
    writeFileSync(path, content)
    return path
}
