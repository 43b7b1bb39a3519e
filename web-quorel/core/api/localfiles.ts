import { getErrorText } from "../browser/error-text"
import { toast } from "../browser/toast"
import type {
    DeleteLocalFilesRequest,
    ImportLocalFilesRequest,
    LocalFile,
    LocalFileBulkActionRequest,
    LocalFileMetadata,
    SuperUpdateLocalFilesRequest,
    UpdateLocalFileDataRequest,
    UpdateLocalFilesRequest,
} from "../records/local-file"
import { API_ENDPOINTS } from "./endpoints"
import {
    LOCAL_FILES_RECORD,
    refetchCollection,
    refetchEntries,
    refetchFileTree,
    refetchViewsOfFiles,
} from "./file-locks"
import { mutation } from "./hook-factories"
import { reloadFileTree, useRefreshLibraryExplorerFileTree } from "./library-explorer"
import { loadRecord } from "./load-record"
import { requireRecord, useRecordChange } from "./record-change"
import { invalidate, success, withoutWaiting } from "./success-steps"

export const useLocalFileBulkAction = mutation("LOCALFILES", "LocalFileBulkAction").sends<LocalFileBulkActionRequest>({
    record: LOCAL_FILES_RECORD,
    refetches: refetchViewsOfFiles,
})

export const useUpdateLocalFiles = mutation("LOCALFILES", "UpdateLocalFiles").sends<UpdateLocalFilesRequest>({
    record: LOCAL_FILES_RECORD,
    refetches: refetchViewsOfFiles,
})

const loadLocalFiles = loadRecord("LOCALFILES", "GetLocalFiles").returns<LocalFile[]>()

/** The name is part of the message: a file that was renamed meanwhile is still there. */
const requireFile = (file: LocalFile | undefined, path: LocalFile["path"]) =>
    requireRecord(file, `"${path?.split(/[\\/]/).at(-1)}" isn't in the library any more`)

interface FileMetadataChange {
    path: LocalFile["path"]
    /** The changed members. */
    metadata: LocalFileMetadata
}

/** Corrects which episode a file holds. */
export function useUpdateLocalFileData() {
    return useRecordChange(API_ENDPOINTS.LOCALFILES.UpdateLocalFileData, {
        record: LOCAL_FILES_RECORD,
        build: async (change: FileMetadataChange): Promise<UpdateLocalFileDataRequest> => {
            const stored = (await loadLocalFiles())?.find(({ path }) => path === change.path)
            const { path, metadata, locked, ignored, mediaId } = requireFile(stored, change.path)
            return { path, metadata: { ...metadata, ...change.metadata }, locked, ignored, mediaId }
        },
        onSuccess: [success("File metadata updated")],
        // The dialog closes once the screen behind it shows the correction.
        refetches: [withoutWaiting(refetchCollection), refetchEntries, refetchFileTree],
    })
}

const refetchEntriesOfFiles = [refetchEntries, invalidate("MANGA", "GetMangaEntry")].map((step) => withoutWaiting(step))

/** Renames files and changes which episodes they hold, many at once. Takes the changed members of their metadata. */
export function useSuperUpdateLocalFiles() {
    const { mutate: refreshFileTree } = useRefreshLibraryExplorerFileTree()
    return useRecordChange(API_ENDPOINTS.LOCALFILES.SuperUpdateLocalFiles, {
        record: LOCAL_FILES_RECORD,
        build: async ({ files }: SuperUpdateLocalFilesRequest): Promise<SuperUpdateLocalFilesRequest> => {
            if (!files.some(({ metadata }) => metadata)) return { files }
            const stored = new Map((await loadLocalFiles())?.map((file) => [file.path, file]))
            return {
                files: files.map(({ metadata, ...file }) => {
                    if (!metadata) return file
                    const { metadata: known } = requireFile(stored.get(file.path), file.path)
                    return { ...file, metadata: { ...known, ...metadata } }
                }),
            }
        },
        onSuccess: [() => refreshFileTree(), ...refetchEntriesOfFiles],
        // A server that fails half way has changed some of them. The change is over once it shows which.
        onError: async (error) => {
            toast.error(`Failed to rename files: ${getErrorText(error)}`)
            for (const refetch of refetchEntriesOfFiles) refetch(undefined, undefined)
            await reloadFileTree()
        },
    })
}

export const useDeleteLocalFiles = mutation("LOCALFILES", "DeleteLocalFiles").sends<DeleteLocalFilesRequest>({
    onSuccess: [success("Files deleted")],
    refetches: refetchViewsOfFiles,
})

export const useRemoveEmptyDirectories = mutation("LOCALFILES", "RemoveEmptyDirectories").sends({
    onSuccess: [success("Empty directories removed")],
})

export const useImportLocalFiles = mutation("LOCALFILES", "ImportLocalFiles").sends<ImportLocalFilesRequest>({
    onSuccess: [refetchCollection, refetchEntries, withoutWaiting(refetchFileTree), success("Local files imported")],
})
