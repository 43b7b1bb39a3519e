import { pathUtils } from "@/core/browser/file-paths"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { sanitizeFolderName } from "../folder-name"

/** Returns the folder with the anime's existing files, or else a new folder in the library. */
export function getDefaultTorrentDestination({ localFiles, media }: AnimeEntry, libraryPath: string): string {
    const path = localFiles?.findLast(Boolean)?.path
    if (path) return pathUtils.normalize(pathUtils.dirname(path))
    return libraryPath && pathUtils.join(libraryPath, sanitizeFolderName(media?.title?.romaji ?? ""))
}
