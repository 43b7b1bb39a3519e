import { existsSync } from "node:fs"
import { copyFile, cp, mkdir, readFile, rm, symlink, writeFile } from "node:fs/promises"
import { basename, join } from "node:path"
import { placeAnime4KShaders } from "./anime4k-shaders.ts"
import { placeServerProgram } from "./server-program.ts"

/** Completes a build with files that Vite doesn't produce, such as the icons and the server program. */
export async function assembleApplication(root: string, buildFolder: string) {
    const application = join(buildFolder, "application")
    await cp(join(root, "src/splash"), join(application, "src/splash"), { recursive: true })
    await cp(join(root, "assets"), join(application, "assets"), {
        recursive: true,
        // Exclude the sources of the images, and the images that only the documentation uses.
        filter: (source) => basename(source) !== "art",
    })
    await placeAnime4KShaders(root, join(application, "assets/shaders"))
    await copyCastReceiverFiles(root, join(buildFolder, "cast-receiver"))
    await writePackageJson(root, application)
    await copyFile(join(root, "stand-in/desktop/register.cjs"), join(buildFolder, "stand-in/desktop/register.cjs"))
    await linkNativeCalls(root, buildFolder)
    await placeServerProgram(root, buildFolder)
}

/**
 * Writes the `package.json` from which Electron reads the application's name and version. If the version were missing,
 * Electron would report its own version instead, also to the updater.
 */
async function writePackageJson(root: string, application: string) {
    const { name, productName, version } = JSON.parse(await readFile(join(root, "package.json"), "utf8"))
    await writeFile(join(application, "package.json"), JSON.stringify({ name, productName, version, main: "main.cjs" }))
}

/**
 * Links the koffi package next to the stand-in player's engine, because koffi's native binary can't be bundled. With
 * the link, the engine finds koffi even if the build folder is outside the project.
 */
async function linkNativeCalls(root: string, buildFolder: string) {
    const modules = join(buildFolder, "stand-in/native-player/node_modules")
    const link = join(modules, "koffi")
    if (existsSync(link)) return
    await mkdir(modules, { recursive: true })
    // Remove a link that is broken because the project's folder was moved.
    await rm(link, { force: true })
    await symlink(join(root, "node_modules/koffi"), link, "junction")
}

/**
 * Copies the files that the page for cast devices needs besides its scripts. That page is hosted on the web and isn't
 * part of the application.
 */
async function copyCastReceiverFiles(root: string, folder: string) {
    const libass = join(root, "node_modules/jassub/dist/wasm")
    const publicFiles = join(root, "web-quorel/public")
    const files = [
        [join(root, "src/cast/receiver"), "index.html"],
        [libass, "jassub-worker.wasm"],
        [libass, "jassub-worker-modern.wasm"],
        [publicFiles, "fonts/Roboto-Medium.ttf"],
        [publicFiles, "fonts/Roboto-LICENSE.txt"],
        [publicFiles, "licenses/Apache-2.0.txt"],
        [publicFiles, "licenses/LGPL-2.1.txt"],
        [publicFiles, "licenses/jassub.txt"],
    ] as const
    await Promise.all(files.map(([source, name]) => cp(join(source, name), join(folder, name))))
}
