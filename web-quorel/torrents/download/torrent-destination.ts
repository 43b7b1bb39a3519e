import { pathUtils } from "@/core/browser/file-paths"
import type { AnimeEntry } from "@/core/records/anime-entry"
import { sanitizeFolderName } from "../folder-name"

/** Where the anime's files lie already, else a folder of its own in the library. */
export function getDefaultTorrentDestination({ localFiles, media }: AnimeEntry, libraryPath: string): string {
    const path = localFiles?.findLast(Boolean)?.path
    if (path) return pathUtils.normalize(pathUtils.dirname(path))
    return libraryPath && pathUtils.join(libraryPath, sanitizeFolderName(media?.title?.romaji ?? ""))
}
