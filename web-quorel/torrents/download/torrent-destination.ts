import { pathUtils } from "@/core/browser/file-paths"
import type { AnimeEntry } from "@/core/records/anime-entry"

// biome-ignore lint/suspicious/noControlCharactersInRegex: Windows refuses them in names
const FORBIDDEN_CHARACTERS = /[<>:"/\\|?*\u0000-\u001f]/g

/** The title as the name of a folder, on any system. */
export function sanitizeFolderName(title: string): string {
    const name = title
        .replace(FORBIDDEN_CHARACTERS, " ")
        .trim()
        .replace(/^\.+|\.+$/g, "")
        .replace(/\s+/g, " ")
    return name || "Untitled"
}

/** Where the anime's files lie already, else a folder of its own in the library. */
export function getDefaultTorrentDestination({ localFiles, media }: AnimeEntry, libraryPath: string): string {
    const path = localFiles?.findLast(Boolean)?.path
    if (path) return pathUtils.normalize(pathUtils.dirname(path))
    return libraryPath && pathUtils.join(libraryPath, sanitizeFolderName(media?.title?.romaji ?? ""))
}
