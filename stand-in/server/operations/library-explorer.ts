import { basename, dirname } from "node:path/posix"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import { fileSize, LIBRARY_FOLDER, type SampleFile } from "../library/local-files"
import type { Operations } from "../operation"
import { libraryFiles, type ServerState } from "../server-state"

const FOLDER_ON_DISK = "/media/Anime"

type Folder = LibraryExplorerNode & { size: number; children: LibraryExplorerNode[]; mediaIds: number[] }

/** Files in the library's folders. The list only changes when a client refreshes it. */
const knownFolders = (state: ServerState) => ({ files: listFiles(state) })

function listFiles(state: ServerState): LibraryExplorerNode[] {
    const { scanned, unscanned } = state.get(libraryFiles)
    return [...scanned.map((file) => describeFile(file, file)), ...unscanned.map((file) => describeFile(file))]
}

/** The node's path differs from the local file's in letter case, as can happen on Windows. */
const describeFile = ({ path, name }: SampleFile, localFile?: SampleFile): LibraryExplorerNode => ({
    name,
    path: path.replace(LIBRARY_FOLDER, FOLDER_ON_DISK),
    kind: "file",
    size: fileSize({ path }),
    localFile,
})

function readTree(state: ServerState): Folder {
    const folders = new Map<string, Folder>()
    const root = openFolder(FOLDER_ON_DISK, folders)
    for (const file of state.get(knownFolders).files) addFile(file, folders)
    return { ...root, name: "root" }
}

function openFolder(path: string, folders: Map<string, Folder>): Folder {
    const known = folders.get(path)
    if (known) return known
    const folder: Folder = { name: basename(path), path, kind: "directory", size: 0, children: [], mediaIds: [] }
    folders.set(path, folder)
    if (path.startsWith(`${FOLDER_ON_DISK}/`)) openFolder(dirname(path), folders).children.push(folder)
    return folder
}

function addFile(file: LibraryExplorerNode, folders: Map<string, Folder>) {
    const { path = "", size, localFile } = file
    const folder = dirname(path ?? "")
    openFolder(folder, folders).children.push(file)
    for (let place = folder; place.startsWith(FOLDER_ON_DISK); place = dirname(place)) {
        const above = openFolder(place, folders)
        above.size += size ?? 0
        if (localFile?.mediaId && !above.mediaIds.includes(localFile.mediaId)) above.mediaIds.push(localFile.mediaId)
    }
}

export const libraryExplorerOperations: Operations<"LIBRARY_EXPLORER"> = {
    GetLibraryExplorerFileTree: ({ state }) => ({ root: readTree(state) }),
    RefreshLibraryExplorerFileTree({ state }) {
        state.get(knownFolders).files = listFiles(state)
    },
}
