import { lstatSync, mkdirSync, realpathSync, writeFileSync } from "node:fs"
import { dirname, join, sep } from "node:path"
import { app } from "electron"
import { uniqueFileName } from "./unique-file-name"

const screenshotsFolder = () => join(app.getPath("pictures"), "Tovarin")

export function createScreenshotPath(): string {
    mkdirSync(screenshotsFolder(), { recursive: true })
    return join(screenshotsFolder(), uniqueFileName("tovarin", ".png"))
}

export function saveScreenshot(path: string, base64: string): true {
    if (!isScreenshotPath(path)) throw new Error("Screenshots can only be saved in the screenshots folder")
    writeFileSync(path, Buffer.from(base64, "base64"))
    return true
}

/**
 * True if a file at this path would be in the screenshots folder. Resolves links, because the folder may be a link, or
 * contain links to other folders.
 */
function isScreenshotPath(path: string): boolean {
    const folder = realpathSync(screenshotsFolder())
    const isInside = `${realpathSync(dirname(path))}${sep}`.startsWith(`${folder}${sep}`)
    return isInside && !lstatSync(path, { throwIfNoEntry: false })?.isSymbolicLink()
}
