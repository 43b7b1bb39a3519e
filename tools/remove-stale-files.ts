import { readdir, rm } from "node:fs/promises"
import { join } from "node:path"

/**
 * Removes the files of earlier builds from a folder. Emptying the folder before a build would break an application that
 * is running from it.
 */
export async function removeStaleFiles(folder: string, current: Set<string>) {
    const names = await readdir(folder)
    await Promise.all(names.filter((name) => !current.has(name)).map((name) => rm(join(folder, name))))
}
