import type { AnimeEntry } from "../records/anime-entry"
import type { LocalFileBulkActionRequest, UpdateLocalFilesRequest } from "../records/local-file"
import { API_ENDPOINTS } from "./endpoints"
import { refetchFileTree } from "./file-tree-refresh"
import { mutation } from "./hook-factories"
import { loadRecord } from "./load-record"
import { useRecordChange } from "./record-change"
import { invalidate, withoutWaiting } from "./success-steps"

// Covers have a lock for all files of their media, and home's commands one for the whole library. What else is done
// with files loads with the screens that do it.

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

/** Of one media, as the server has them now. */
export const loadMediaFiles = async (mediaId: number) => (await loadAnimeEntry(mediaId))?.localFiles ?? []

/** Takes whether all files of a media shall be locked. */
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
