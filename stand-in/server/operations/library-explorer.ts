import { basename, dirname } from "node:path/posix"
import type { LibraryExplorerNode } from "@/core/records/library-explorer"
import { fileSize, LIBRARY_FOLDER, type SampleFile } from "../library/local-files"
import type { Operations } from "../operation"
import { libraryFiles, type ServerState } from "../server-state"

type Folder = LibraryExplorerNode & { size: number; children: LibraryExplorerNode[]; mediaIds: number[] }

function readTree(state: ServerState): Folder {
    const { scanned, unscanned } = state.get(libraryFiles)
    const folders = new Map<string, Folder>()
    const root = openFolder(LIBRARY_FOLDER, folders)
    for (const file of scanned) addFile(file, folders, file)
    for (const file of unscanned) addFile(file, folders)
    return { ...root, name: "root" }
}

function openFolder(path: string, folders: Map<string, Folder>): Folder {
    const known = folders.get(path)
    if (known) return known
    const folder: Folder = { name: basename(path), path, kind: "directory", size: 0, children: [], mediaIds: [] }
    folders.set(path, folder)
    if (path.startsWith(`${LIBRARY_FOLDER}/`)) openFolder(dirname(path), folders).children.push(folder)
    return folder
}

function addFile({ path, name }: SampleFile, folders: Map<string, Folder>, localFile?: SampleFile) {
    const size = fileSize({ path })
    openFolder(dirname(path), folders).children.push({ name, path, kind: "file", size, localFile })
    for (let place = dirname(path); place.startsWith(LIBRARY_FOLDER); place = dirname(place)) {
        const folder = openFolder(place, folders)
        folder.size += size
        if (localFile?.mediaId && !folder.mediaIds.includes(localFile.mediaId)) folder.mediaIds.push(localFile.mediaId)
    }
}

export const libraryExplorerOperations: Operations<"LIBRARY_EXPLORER"> = {
    GetLibraryExplorerFileTree: ({ state }) => ({ root: readTree(state), localFiles: state.get(libraryFiles).scanned }),
    RefreshLibraryExplorerFileTree() {},
}
