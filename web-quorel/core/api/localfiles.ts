import { getErrorText } from "../browser/error-text"
import { toast } from "../browser/toast"
import type { LibraryExplorerFileTree, LibraryExplorerNode } from "../records/library-explorer"
import type {
    DeleteLocalFilesRequest,
    ImportLocalFilesRequest,
    LocalFile,
    LocalFileMetadata,
    SuperUpdateLocalFilesRequest,
    UpdateLocalFileDataRequest,
    UpdateLocalFilesRequest,
} from "../records/local-file"
import { API_ENDPOINTS } from "./endpoints"
import { LOCAL_FILES_RECORD, refetchCollection, refetchEntries, refetchViewsOfFiles } from "./file-locks"
import { markFileTreeOutdated, refetchFileTree, refreshOutdatedFileTree } from "./file-tree-refresh"
import { mutation } from "./hook-factories"
import { loadRecord } from "./load-record"
import { requireRecord, useRecordChange } from "./record-change"
import { inOrder, invalidate, success, withoutWaiting } from "./success-steps"

export const useUpdateLocalFiles = mutation("LOCALFILES", "UpdateLocalFiles").sends<UpdateLocalFilesRequest>({
    record: LOCAL_FILES_RECORD,
    refetches: refetchViewsOfFiles,
})

const loadFileTree = loadRecord("LIBRARY_EXPLORER", "GetLibraryExplorerFileTree").returns<LibraryExplorerFileTree>()

async function loadFileNodes(): Promise<LibraryExplorerNode[]> {
    await refreshOutdatedFileTree()
    return listLeaves((await loadFileTree())?.root ?? {})
}

const listLeaves = (node: LibraryExplorerNode): LibraryExplorerNode[] => node.children?.flatMap(listLeaves) ?? [node]

/** Loads all scanned files that the library explorer shows. */
export const loadExplorerFiles = async () => (await loadFileNodes()).flatMap(({ localFile }) => localFile ?? [])

/** Throws if the file isn't found, for example because it has been renamed. */
const requireFile = (file: LocalFile | null | undefined, path: LocalFile["path"]) =>
    requireRecord(file, `"${path?.split(/[\\/]/).at(-1)}" isn't where it was any more`)

interface FileMetadataChange {
    path: LocalFile["path"]
    /** Only the changed members. */
    metadata: LocalFileMetadata
}

/**
 * Changes a file's metadata, such as its episode number. `loadFiles` must return the server's current files, including
 * the file to change.
 */
export function useUpdateLocalFileData(loadFiles: () => Promise<LocalFile[]>) {
    return useRecordChange(API_ENDPOINTS.LOCALFILES.UpdateLocalFileData, {
        record: LOCAL_FILES_RECORD,
        build: async (change: FileMetadataChange): Promise<UpdateLocalFileDataRequest> => {
            const stored = (await loadFiles()).find(({ path }) => path === change.path)
            const { path, metadata, locked, ignored, mediaId } = requireFile(stored, change.path)
            return { path, metadata: { ...metadata, ...change.metadata }, locked, ignored, mediaId }
        },
        onSuccess: [success("File metadata updated")],
        // Wait for the entries and the file tree, so that the dialog doesn't close before the screen behind it shows
        // the change.
        refetches: [withoutWaiting(refetchCollection), refetchEntries, refetchFileTree],
    })
}

/** Removes a file from its anime. Also unlocks the file, so that a later scan can match it again. */
export function useUnmatchLocalFile() {
    return useRecordChange(API_ENDPOINTS.LOCALFILES.UpdateLocalFileData, {
        record: LOCAL_FILES_RECORD,
        build: ({ path, metadata }: LocalFile): UpdateLocalFileDataRequest => ({
            path,
            metadata,
            locked: false,
            ignored: false,
            mediaId: 0,
        }),
        onSuccess: [success("File metadata updated")],
        refetches: refetchViewsOfFiles,
    })
}

const refetchEntriesOfFiles = [refetchEntries, invalidate("MANGA", "GetMangaEntry")].map((step) => withoutWaiting(step))

/** Renames several files and changes which episodes they contain. `metadata` contains only the changed members. */
export function useSuperUpdateLocalFiles() {
    return useRecordChange(API_ENDPOINTS.LOCALFILES.SuperUpdateLocalFiles, {
        record: LOCAL_FILES_RECORD,
        build: async ({ files }: SuperUpdateLocalFilesRequest): Promise<SuperUpdateLocalFilesRequest> => {
            if (!files.some(({ metadata }) => metadata)) return { files }
            const stored = new Map((await loadFileNodes()).map(({ path, localFile }) => [path, localFile]))
            return {
                files: files.map(({ metadata, ...file }) => {
                    if (!metadata) return file
                    const { metadata: known } = requireFile(stored.get(file.path), file.path)
                    return { ...file, metadata: { ...known, ...metadata } }
                }),
            }
        },
        onAnswer: markFileTreeOutdated,
        onSuccess: [...refetchEntriesOfFiles, withoutWaiting(refetchFileTree)],
        // The server may have changed some files before it failed. Keep the change pending until the explorer shows
        // which ones.
        onError: (error) => {
            toast.error(`Failed to rename files: ${getErrorText(error)}`)
            return inOrder(...refetchEntriesOfFiles, refetchFileTree)(undefined, undefined)
        },
    })
}

export const useDeleteLocalFiles = mutation("LOCALFILES", "DeleteLocalFiles").sends<DeleteLocalFilesRequest>({
    onSuccess: [success("Files deleted")],
    refetches: [markFileTreeOutdated, ...refetchViewsOfFiles],
})

export const useRemoveEmptyDirectories = mutation("LOCALFILES", "RemoveEmptyDirectories").sends({
    onSuccess: [success("Empty directories removed")],
})

export const useImportLocalFiles = mutation("LOCALFILES", "ImportLocalFiles").sends<ImportLocalFilesRequest>({
    onSuccess: [
        markFileTreeOutdated,
        refetchCollection,
        refetchEntries,
        withoutWaiting(refetchFileTree),
        success("Local files imported"),
    ],
})
