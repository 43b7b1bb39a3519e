import type { AnimeEntry } from "../records/anime-entry"
import type { LocalFileBulkActionRequest, UpdateLocalFilesRequest } from "../records/local-file"
import { API_ENDPOINTS } from "./endpoints"
import { refetchFileTree } from "./file-tree-refresh"
import { mutation } from "./hook-factories"
import { loadRecord } from "./load-record"
import { useRecordChange } from "./record-change"
import { invalidate, withoutWaiting } from "./success-steps"

// Operations that lock files. They are separate from the other file operations in `localfiles.ts`, because media cards
// and the home screen's commands also use them.

export const refetchCollection = invalidate("ANIME_COLLECTION", "GetLibraryCollection")
export const refetchEntries = invalidate("ANIME_ENTRIES", "GetAnimeEntry")

export const refetchViewsOfFiles = [refetchCollection, refetchEntries, refetchFileTree].map((step) =>
    withoutWaiting(step),
)

export const LOCAL_FILES_RECORD = "local-files"

export const useLocalFileBulkAction = mutation("LOCALFILES", "LocalFileBulkAction").sends<LocalFileBulkActionRequest>({
    record: LOCAL_FILES_RECORD,
    refetches: refetchViewsOfFiles,
})

const loadAnimeEntry = loadRecord("ANIME_ENTRIES", "GetAnimeEntry").returns<AnimeEntry>()

export const loadMediaFiles = async (mediaId: number) => (await loadAnimeEntry(mediaId))?.localFiles ?? []

/** Pass true to `mutate` to lock all files of the anime, and false to unlock them. */
export function useLockMediaFiles(mediaId: number) {
    return useRecordChange(API_ENDPOINTS.LOCALFILES.UpdateLocalFiles, {
        record: LOCAL_FILES_RECORD,
        about: [mediaId],
        build: async (isLocked: boolean): Promise<UpdateLocalFilesRequest | undefined> => {
            const files = await loadMediaFiles(mediaId)
            const paths = files.filter(({ locked }) => !!locked !== isLocked).map(({ path }) => path ?? "")
            return paths.length > 0 ? { paths, action: isLocked ? "lock" : "unlock" } : undefined
        },
        refetches: refetchViewsOfFiles,
    })
}
