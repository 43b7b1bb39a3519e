import { createHash } from "node:crypto"
import { existsSync } from "node:fs"
import { chmod, copyFile, cp, mkdir, readFile, writeFile } from "node:fs/promises"
import { join } from "node:path"
import { renameWithRetry } from "../main/rename-with-retry.ts"
import { getServerFileName } from "../main/server-file-name.ts"
import { makeSingleExecutable } from "./single-executable.ts"

/**
 * Copies the server program to where the application starts it: the project's own program if there is one, otherwise
 * the stand-in.
 */
export async function placeServerProgram(root: string, buildFolder: string) {
    const binaries = join(buildFolder, "application/binaries")
    await mkdir(binaries, { recursive: true })
    const name = getServerFileName(process.platform, process.arch)
    const ownProgram = join(root, "binaries", name)
    if (existsSync(ownProgram)) return replaceProgram(ownProgram, join(binaries, name), copyFile)

    await cp(join(root, "stand-in/server/library/pictures"), join(binaries, "sample-library"), { recursive: true })
    await cp(join(root, "stand-in/server/video/sample"), join(binaries, "sample-video"), { recursive: true })
    const script = join(buildFolder, "stand-in/server/tovarin-server.cjs")
    // Windows can't run a script as a program.
    const make = process.platform === "win32" ? makeSingleExecutable : copyFile
    await replaceProgram(script, join(binaries, name), make)
}

/**
 * Makes the program if its source has changed since the last build. Replacing it in every build would fail on Windows
 * while the program is running.
 */
async function replaceProgram(
    source: string,
    program: string,
    make: (source: string, program: string) => Promise<void>,
) {
    const mark = join(program, "../made-from")
    const madeFrom = createHash("sha256")
        .update(await readFile(source))
        .digest("hex")
    if (existsSync(program) && existsSync(mark) && (await readFile(mark, "utf8")) === madeFrom) return

    // Don't write to the existing file, because the program may be running.
    const fresh = `${program}.new`
    await make(source, fresh)
    await chmod(fresh, 0o755)
    renameWithRetry(fresh, program)
    await writeFile(mark, madeFrom)
}
