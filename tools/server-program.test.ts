import { chmod, mkdir, mkdtemp, readFile, rm, writeFile } from "node:fs/promises"
import { tmpdir } from "node:os"
import { join } from "node:path"
import { expect, onTestFinished, test } from "vitest"
import { getServerFileName } from "../main/server-file-name"
import { placeServerProgram } from "./server-program"

test("prefers the project's own server program to the stand-in, and replaces an older copy", async () => {
    const root = await mkdtemp(join(tmpdir(), "quorel-"))
    onTestFinished(() => rm(root, { recursive: true }))
    const name = getServerFileName(process.platform, process.arch)
    const own = join(root, "binaries", name)
    await mkdir(join(root, "binaries"))
    for (const content of ["first", "second"]) {
        await writeFile(own, content)
        await chmod(own, 0o644)
        await placeServerProgram(root, join(root, "dist"))
        expect(await readFile(join(root, "dist/application/binaries", name), "utf8")).toBe(content)
    }
})
