import type {
    DeleteLocalFilesRequest,
    ImportLocalFilesRequest,
    LocalFile,
    LocalFileBulkActionRequest,
    UpdateLocalFileDataRequest,
    UpdateLocalFilesRequest,
} from "../records/local-file"
import { mutation } from "./hook-factories"
import { invalidate, success, withoutWaiting } from "./success-steps"

const refetchCollection = invalidate("ANIME_COLLECTION", "GetLibraryCollection")
const refetchEntries = invalidate("ANIME_ENTRIES", "GetAnimeEntry")
const refetchFileTree = invalidate("LIBRARY_EXPLORER", "GetLibraryExplorerFileTree")

const refetchViewsOfFiles = [refetchCollection, refetchEntries, refetchFileTree].map((step) => withoutWaiting(step))

export const useLocalFileBulkAction = mutation("LOCALFILES", "LocalFileBulkAction").sends<LocalFileBulkActionRequest>({
    onSuccess: refetchViewsOfFiles,
})

export const useUpdateLocalFiles = mutation("LOCALFILES", "UpdateLocalFiles").sends<UpdateLocalFilesRequest>({
    onSuccess: refetchViewsOfFiles,
})

const useUpdateFileData = mutation("LOCALFILES", "UpdateLocalFileData").sends<UpdateLocalFileDataRequest>({
    onSuccess: [
        success("File metadata updated"),
        withoutWaiting(refetchCollection),
        // The next change sends the file's whole state, so the button stays busy until the screen has the new one.
        refetchEntries,
        refetchFileTree,
    ],
})

export function useUpdateLocalFileData() {
    const update = useUpdateFileData()

    async function updateLocalFile(file: LocalFile, changes: UpdateLocalFileDataRequest, callback?: () => void) {
        const { path, metadata, locked, ignored, mediaId } = file
        try {
            await update.mutateAsync({ path, metadata, locked, ignored, mediaId, ...changes })
        } catch {
            // The hook has told the user.
            return
        }
        callback?.()
    }

    return { ...update, updateLocalFile }
}

export const useDeleteLocalFiles = mutation("LOCALFILES", "DeleteLocalFiles").sends<DeleteLocalFilesRequest>({
    onSuccess: [success("Files deleted"), ...refetchViewsOfFiles],
    // A server that fails half way has deleted some of them.
    onSettled: (_, error, request) => {
        if (error) for (const refetch of refetchViewsOfFiles) refetch(undefined, request)
    },
})

export const useRemoveEmptyDirectories = mutation("LOCALFILES", "RemoveEmptyDirectories").sends({
    onSuccess: [success("Empty directories removed")],
})

export const useImportLocalFiles = mutation("LOCALFILES", "ImportLocalFiles").sends<ImportLocalFilesRequest>({
    onSuccess: [refetchCollection, refetchEntries, withoutWaiting(refetchFileTree), success("Local files imported")],
})
