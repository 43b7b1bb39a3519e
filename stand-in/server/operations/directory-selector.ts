/*
 * Suggests folders while the user types a path. The folders aren't read from a disk but derived
 * from a fixed list and the paths of the library's files, anew for each request.
 */
import { basename, dirname } from "node:path/posix"
import { OTHER_LIBRARY_FOLDER } from "../library/local-files"
import type { Operations } from "../operation"
import { libraryFiles, type ServerState } from "../server-state"

/** Folders on the server's machine, in addition to those that contain the library's files. */
const FOLDERS = [
    OTHER_LIBRARY_FOLDER,
    "/media/manga",
    "/media/screenshots",
    "/downloads/complete",
    "/downloads/unfinished",
    "/home/tomoko/Videos",
]

function listFolders(state: ServerState): Set<string> {
    const { scanned, unscanned } = state.get(libraryFiles)
    const folders = new Set(["/", "/media/anime"])
    for (const path of [...FOLDERS, ...[...scanned, ...unscanned].map((file) => dirname(file.path))]) {
        // Adds a folder and its parents up to the first one already known. "/media/manga" adds
        // itself and "/media", then stops at "/", which is in the set from the start.
        for (let folder = path; !folders.has(folder); folder = dirname(folder)) folders.add(folder)
    }
    return folders
}

export const directorySelectorOperations: Operations<"DIRECTORY_SELECTOR"> = {
    DirectorySelector({ state }, { input }: { input: string }) {
        // Drops trailing slashes, but the lookbehind keeps a lone "/" intact.
        const path = input.replace(/(?<=.)\/+$/, "")
        const folders = listFolders(state)
        // The root is its own `dirname`, so without the first condition it would be listed inside
        // itself.
        const inside = (parent: string) =>
            [...folders]
                .filter((folder) => folder !== "/" && dirname(folder) === parent)
                .sort()
                .map((fullPath) => ({ fullPath, folderName: basename(fullPath) }))
        // For "/media/an", the suggestions are the folders in "/media" whose names start with "an"
        // in any case, such as "anime".
        const typed = basename(path).toLowerCase()
        return {
            exists: folders.has(path),
            basePath: dirname(path),
            suggestions: inside(dirname(path)).filter(({ folderName }) => folderName.toLowerCase().startsWith(typed)),
            content: inside(path),
        }
    },
}
