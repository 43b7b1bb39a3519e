import { readdir, rm } from "node:fs/promises"
import { join } from "node:path"

/**
 * Removes what an earlier build left in a folder. Emptying it before the build instead would take the files away from an
 * application that is running from it.
 */
export async function removeStaleFiles(folder: string, current: Set<string>) {
    const names = await readdir(folder)
    await Promise.all(names.filter((name) => !current.has(name)).map((name) => rm(join(folder, name))))
}
