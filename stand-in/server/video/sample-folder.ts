import { existsSync, readFileSync } from "node:fs"
import { dirname, join } from "node:path"

/** The folder of sample files is next to the built program. Tests use the one in the source code. */
const folder = [
    join(dirname(process.argv[1] ?? ""), "sample-video"),
    join(dirname(process.execPath), "sample-video"),
    join(process.cwd(), "stand-in/server/video/sample"),
].find(existsSync)

/** Returns undefined if there is no such file. Names can come from URLs, so only simple ones are accepted. */
export function readSampleFile(name: string): Buffer | undefined {
    const path = folder && /^[\w-]+(\/[\w-]+)?\.\w+$/.test(name) && join(folder, name)
    return path && existsSync(path) ? readFileSync(path) : undefined
}
