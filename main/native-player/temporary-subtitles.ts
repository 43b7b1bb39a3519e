import { mkdirSync, rmSync, writeFileSync } from "node:fs"
import { basename, extname, join } from "node:path"
import { app } from "electron"
import { createScopedLogger } from "../log"
import { uniqueFileName } from "./unique-file-name"

const MPVCORE_TEMP_SUBTITLE_EXTENSIONS = [".srt", ".ass", ".ssa", ".vtt", ".ttml", ".stl", ".txt"]
const MPVCORE_MAX_SUBTITLE_BYTES = 20 * 1024 * 1024
const LONGEST_STEM = 80

const log = createScopedLogger("MpvCore")

const subtitleFolder = () => join(app.getPath("temp"), "tovarin-mpvcore")

/**
 * Writes subtitles to a temporary file, which the native player can open by its path. The file is deleted when the
 * application exits.
 */
export function createTemporarySubtitle(fileName: string, content: unknown): string {
    if (typeof content !== "string") throw new Error("Subtitle content must be text")
    if (Buffer.byteLength(content) > MPVCORE_MAX_SUBTITLE_BYTES) {
        throw new Error("Subtitle file exceeds the 20 MiB limit")
    }
    const { stem, extension } = sanitizeMpvCoreFilename(fileName)
    const path = join(subtitleFolder(), uniqueFileName(stem, extension))
    mkdirSync(subtitleFolder(), { recursive: true })
    writeFileSync(path, content)
    return path
}

function sanitizeMpvCoreFilename(fileName = "") {
    const name = basename(fileName)
    const suffix = extname(name)
    const extension = suffix.toLowerCase()
    if (!MPVCORE_TEMP_SUBTITLE_EXTENSIONS.includes(extension)) throw new Error("Unsupported subtitle file type")
    const stem = name
        .slice(0, name.length - suffix.length)
        .replace(/[^\w.-]+/g, "-")
        .replace(/^[.-]+|[.-]+$/g, "")
        .slice(0, LONGEST_STEM)
    return { stem: stem || "subtitle", extension }
}

export function clearTemporarySubtitles() {
    try {
        rmSync(subtitleFolder(), { recursive: true, force: true })
    } catch (error) {
        log.warn("Failed to clean temporary subtitle directory:", error)
    }
}
