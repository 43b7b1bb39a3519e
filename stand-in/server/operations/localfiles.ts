import { existsSync, readFileSync } from "node:fs"
import type {
    DeleteLocalFilesRequest,
    ImportLocalFilesRequest,
    LocalFileBulkActionRequest,
    SuperUpdateLocalFilesRequest,
    UpdateLocalFileDataRequest,
    UpdateLocalFilesRequest,
} from "@/core/records/local-file"
import { parseJson } from "../json"
import type { SampleFile } from "../library/local-files"
import { type Call, FileReply, type Operations } from "../operation"
import { RequestFailure } from "../request-failure"
import { libraryFiles, type ServerState } from "../server-state"

const CHANGES: Record<UpdateLocalFilesRequest["action"], Partial<SampleFile>> = {
    lock: { locked: true },
    unlock: { locked: false },
    ignore: { ignored: true },
    unignore: { ignored: false },
    unmatch: { mediaId: 0 },
}

/**
 * Converts a path to lower case for comparisons, because the library explorer's paths differ from the library's in
 * letter case.
 */
const normalizePath = (path: string | null | undefined) => (path ?? "").toLowerCase()

function changeFiles(state: ServerState, paths: string[], changes: Partial<SampleFile>) {
    const normalizedPaths = paths.map(normalizePath)
    for (const file of state.get(libraryFiles).scanned) {
        if (normalizedPaths.includes(normalizePath(file.path))) Object.assign(file, changes)
    }
}

function rename(file: SampleFile, name: string) {
    file.path = file.path.slice(0, -file.name.length) + name
    file.name = name
}

function readDump(path: string): SampleFile[] {
    const files = existsSync(path) ? parseJson(readFileSync(path, "utf8")) : undefined
    if (!Array.isArray(files) || files.some((file) => typeof file?.path !== "string")) {
        throw new RequestFailure(400, `${path} doesn't contain exported local files`)
    }
    return files
}

export const localFilesOperations: Operations<"LOCALFILES"> = {
    GetLocalFiles: ({ state }) => state.get(libraryFiles).scanned,
    LocalFileBulkAction({ state }, { action }: LocalFileBulkActionRequest) {
        for (const file of state.get(libraryFiles).scanned) Object.assign(file, CHANGES[action])
    },
    UpdateLocalFiles: ({ state }, { paths, action }: UpdateLocalFilesRequest) =>
        changeFiles(state, paths, CHANGES[action]),
    UpdateLocalFileData: ({ state }, { path, ...changes }: UpdateLocalFileDataRequest) =>
        changeFiles(state, [path ?? ""], changes as Partial<SampleFile>),
    SuperUpdateLocalFiles({ state }, { files }: SuperUpdateLocalFilesRequest) {
        const { scanned, unscanned } = state.get(libraryFiles)
        // Find all files before renaming any, because a new name may be another file's old name.
        const byPath = new Map([...scanned, ...unscanned].map((file) => [normalizePath(file.path), file]))
        for (const { path, newName, metadata } of files) {
            const file = byPath.get(normalizePath(path))
            if (!file) continue
            if (metadata) Object.assign(file.metadata, metadata)
            if (newName) rename(file, newName)
        }
    },
    DeleteLocalFiles({ state }, { paths }: DeleteLocalFilesRequest) {
        const files = state.get(libraryFiles)
        const normalizedPaths = paths.map(normalizePath)
        const remains = ({ path }: SampleFile) => !normalizedPaths.includes(normalizePath(path))
        files.scanned = files.scanned.filter(remains)
        files.unscanned = files.unscanned.filter(remains)
    },
    RemoveEmptyDirectories() {},
    ImportLocalFiles({ state }, { dataFilePath }: ImportLocalFilesRequest) {
        state.get(libraryFiles).scanned = readDump(dataFilePath)
    },
}

export const localFilesDumpOperations = {
    /** Returns the library's files in the format that `ImportLocalFiles` reads. */
    DumpLocalFiles: ({ state }: Call) =>
        new FileReply(JSON.stringify(state.get(libraryFiles).scanned, null, 4), "application/json"),
}
