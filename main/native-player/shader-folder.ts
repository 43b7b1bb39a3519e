/*
 * Finds shader files for the player in a chosen folder or in the application's own one, and opens
 * such a folder in the file manager. Both exported functions start with `resolveFolder`, which
 * creates and fills the own folder on the way, so a scan can write files before it reads. Other
 * folders are only read and must exist.
 */
import { copyFileSync, existsSync, mkdirSync, readdirSync, statSync, writeFileSync } from "node:fs"
import { extname, join, resolve } from "node:path"
import { app, shell } from "electron"
import type { ShaderList } from "../../src/channels"
import { createScopedLogger } from "../log"

const MPVCORE_ANIME4K_MAX_SHADERS = 512
const DEEPEST_LEVEL = 8
const SHADER_EXTENSIONS = [".glsl", ".hook"]

const README = [
    "Tovarin MpvCore shaders",
    "",
    "Place your custom shaders (e.g. .glsl, .hook) in this folder.",
    "",
    "You can enable individual custom shaders in the settings, or select one of the built-in Anime4K/CNN upscaler profiles.",
].join("\n")

const log = createScopedLogger("MpvCore")

const getOwnFolder = () => join(app.getPath("userData"), "mpvcore-shaders")

/**
 * Creates the application's own shader folder if needed, and returns its path. Copies the bundled shaders to the folder
 * unless it already contains shaders.
 */
function createMpvCoreAnime4KDirectory(): string {
    const folder = getOwnFolder()
    mkdirSync(folder, { recursive: true })
    const readme = join(folder, "README.txt")
    if (!existsSync(readme)) writeFileSync(readme, README)
    // The folder is usable without the bundled shaders, so a failed copy is logged and the scan
    // goes on.
    try {
        seed(folder)
    } catch (error) {
        log.error("Failed to copy embedded shaders:", error)
    }
    return folder
}

function seed(folder: string) {
    const embedded = join(app.getAppPath(), "assets/shaders")
    // Any shader at the top level prevents copying, so a bundled shader that the user deleted
    // stays away as long as another one is left.
    if (listShaderNames(folder).length || !existsSync(embedded)) return
    for (const name of listShaderNames(embedded)) copyFileSync(join(embedded, name), join(folder, name))
    log.info("Copied embedded shaders to mpvcore-shaders")
}

const listShaderNames = (folder: string) =>
    readdirSync(folder).filter((name) => SHADER_EXTENSIONS.some((extension) => name.endsWith(extension)))

/**
 * Returns the path of the chosen folder, or of the application's own shader folder by default. Creates the
 * application's own folder if needed.
 */
function resolveFolder(directory?: string): string {
    // `resolve` also removes a trailing slash, so the comparison below recognizes the own folder
    // in either spelling.
    const folder = resolve(directory?.trim() || getOwnFolder())
    return folder === resolve(getOwnFolder()) ? createMpvCoreAnime4KDirectory() : folder
}

export function scanMpvCoreAnime4KDirectory(chosen?: string): ShaderList {
    const directory = resolveFolder(chosen)
    if (!statSync(directory).isDirectory()) throw new Error("Shader path must be a directory")
    const shaders: ShaderList["shaders"] = []
    // The generator reads folders on demand, so leaving the loop ends the search. Sorting comes
    // afterwards: beyond 512 shaders, the order of reading decides which ones are listed.
    for (const shader of findShaders(directory)) {
        shaders.push(shader)
        if (shaders.length === MPVCORE_ANIME4K_MAX_SHADERS) break
    }
    return { directory, shaders: shaders.sort((one, other) => one.name.localeCompare(other.name)) }
}

/**
 * `name` is relative to the scanned folder and has forward slashes on every system, such as
 * `b/Upper.GLSL`, while `path` is the full path for the system.
 */
function* findShaders(folder: string, parent = "", level = 0): Generator<ShaderList["shaders"][number]> {
    for (const entry of readdirSync(folder, { withFileTypes: true })) {
        const name = `${parent}${entry.name}`
        const path = join(folder, entry.name)
        // For a link, both `isDirectory` and `isFile` are false, so links are skipped and can't
        // lead the search in circles. The scanned folder has level 0, so folders at level 8 are
        // still read.
        if (entry.isDirectory() && level < DEEPEST_LEVEL) yield* findShaders(path, `${name}/`, level + 1)
        else if (entry.isFile() && SHADER_EXTENSIONS.includes(extname(name).toLowerCase())) yield { name, path }
    }
}

export async function openMpvCoreAnime4KDirectory(chosen?: string): Promise<true> {
    const directory = resolveFolder(chosen)
    if (!statSync(directory).isDirectory()) throw new Error("Anime4K path must be a directory")
    // `openPath` doesn't reject on failure but resolves to an error message, which is empty on
    // success.
    const failure = await shell.openPath(directory)
    if (failure) throw new Error(failure)
    return true
}
