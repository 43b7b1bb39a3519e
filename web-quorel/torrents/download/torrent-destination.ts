import { pathUtils } from "@/core/browser/file-paths"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { sanitizeFolderName } from "../folder-name"

/** Returns the folder of the anime's last local file, or else a folder in the library that is named after the anime. */
export function getDefaultTorrentDestination({ localFiles, media }: AnimeEntry, libraryPath: string): string {
    const path = localFiles?.findLast(Boolean)?.path
    if (path) return pathUtils.normalize(pathUtils.dirname(path))
    return libraryPath && pathUtils.join(libraryPath, sanitizeFolderName(media?.title?.romaji ?? ""))
}
