import { existsSync, readFileSync } from "node:fs"
import { dirname, join } from "node:path"

/** Beside the built program, or in the sources when tests run them. */
const folder = [
    join(dirname(process.argv[1] ?? ""), "sample-film"),
    join(dirname(process.execPath), "sample-film"),
    join(process.cwd(), "stand-in/server/film/sample"),
].find(existsSync)

/** Nothing when the sample has no such file. Names come from addresses. */
export function readSampleFile(name: string): Buffer | undefined {
    const path = folder && /^[\w-]+(\/[\w-]+)?\.\w+$/.test(name) && join(folder, name)
    return path && existsSync(path) ? readFileSync(path) : undefined
}
