import { execFile } from "node:child_process"
import { copyFile, mkdtemp, rm, writeFile } from "node:fs/promises"
import { createRequire } from "node:module"
import { tmpdir } from "node:os"
import { join } from "node:path"
import { promisify } from "node:util"

const run = promisify(execFile)

/** Text in Node's executable by which postject finds the flag that enables embedded scripts. */
const FUSE = "NODE_SEA_FUSE_fce680ab2cc467b6e072b8b5df1996b2"

/** Creates an executable that contains a script and the running version of Node. */
export async function makeSingleExecutable(script: string, program: string) {
    const folder = await mkdtemp(join(tmpdir(), "single-executable-"))
    const config = join(folder, "config.json")
    const blob = join(folder, "script.blob")
    await writeFile(config, JSON.stringify({ main: script, output: blob, disableExperimentalSEAWarning: true }))
    await run(process.execPath, ["--experimental-sea-config", config])
    await copyFile(process.execPath, program)
    const postject = createRequire(import.meta.url).resolve("postject/dist/cli.js")
    await run(process.execPath, [postject, program, "NODE_SEA_BLOB", blob, "--sentinel-fuse", FUSE])
    await rm(folder, { recursive: true })
}
