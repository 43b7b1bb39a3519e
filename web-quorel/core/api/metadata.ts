import type { MediaMetadataParent, SaveMediaMetadataParentRequest } from "../records/media-metadata-parent"
import { API_ENDPOINTS } from "./endpoints"
import { mutation, query } from "./hook-factories"
import { loadRecord } from "./load-record"
import { useRecordChange } from "./record-change"
import { invalidate, success, withoutWaiting } from "./success-steps"

const refetchEntries = invalidate("ANIME_ENTRIES", "GetAnimeEntry")
const refetchEpisodes = invalidate("ANIME", "GetAnimeEpisodeCollection")
const refetchParents = withoutWaiting(invalidate("METADATA", "GetMediaMetadataParent"))

/** Makes the server load which of the anime's episodes are filler. */
export const usePopulateFillerData = mutation("METADATA", "PopulateFillerData").sends<{ mediaId: number }>({
    onSuccess: [refetchEntries, success("Filler data fetched"), refetchEpisodes],
})

export const useRemoveFillerData = mutation("METADATA", "RemoveFillerData").sends<{ mediaId: number }>({
    onSuccess: [refetchEntries, success("Filler data removed"), refetchEpisodes],
})

export const useGetMediaMetadataParent = query("METADATA", "GetMediaMetadataParent").returns<MediaMetadataParent>()

const loadMetadataParent = loadRecord("METADATA", "GetMediaMetadataParent").returns<MediaMetadataParent>()

/**
 * `mutate` takes the changed members of the link to the anime's parent, and merges them into the server's current link.
 * If the server has none, they are merged into `shown`, the values on the screen.
 */
export function useSaveMediaMetadataParent(mediaId: number, shown: MediaMetadataParent) {
    return useRecordChange(API_ENDPOINTS.METADATA.SaveMediaMetadataParent, {
        record: `metadata-parent/${mediaId}`,
        build: async (change: MediaMetadataParent): Promise<SaveMediaMetadataParentRequest> => {
            const stored = await loadMetadataParent(mediaId)
            const { parentId, specialOffset } = { ...(stored?.id ? stored : shown), ...change }
            return { mediaId, parentId: parentId ?? 0, specialOffset: specialOffset ?? 0 }
        },
        onSuccess: [refetchParents, withoutWaiting(refetchEpisodes), refetchEntries, success("Metadata updated")],
    })
}

export const useDeleteMediaMetadataParent = mutation("METADATA", "DeleteMediaMetadataParent").sends<{
    mediaId: number
}>({
    onSuccess: [refetchParents, refetchEntries, success("Metadata removed"), refetchEpisodes],
})
