import type { MediaMetadataParent, SaveMediaMetadataParentRequest } from "../records/media-metadata-parent"
import { mutation, query } from "./hook-factories"
import { invalidate, success, withoutWaiting } from "./success-steps"

const refetchEntries = invalidate("ANIME_ENTRIES", "GetAnimeEntry")
const refetchEpisodes = invalidate("ANIME", "GetAnimeEpisodeCollection")
const refetchParents = withoutWaiting(invalidate("METADATA", "GetMediaMetadataParent"))

/** Marks the media's filler episodes. */
export const usePopulateFillerData = mutation("METADATA", "PopulateFillerData").sends<{ mediaId: number }>({
    onSuccess: [refetchEntries, success("Filler data fetched"), refetchEpisodes],
})

export const useRemoveFillerData = mutation("METADATA", "RemoveFillerData").sends<{ mediaId: number }>({
    onSuccess: [refetchEntries, success("Filler data removed"), refetchEpisodes],
})

export const useGetMediaMetadataParent = query("METADATA", "GetMediaMetadataParent").returns<MediaMetadataParent>()

export const useSaveMediaMetadataParent = mutation(
    "METADATA",
    "SaveMediaMetadataParent",
).sends<SaveMediaMetadataParentRequest>({
    onSuccess: [refetchParents, refetchEntries, success("Metadata updated"), refetchEpisodes],
})

export const useDeleteMediaMetadataParent = mutation("METADATA", "DeleteMediaMetadataParent").sends<{
    mediaId: number
}>({
    onSuccess: [refetchParents, refetchEntries, success("Metadata removed"), refetchEpisodes],
})
