import { API_ENDPOINTS } from "./endpoints"
import { query } from "./hook-factories"
import { loadRecord } from "./load-record"
import { useRecordChange } from "./record-change"
import { invalidate } from "./success-steps"

/** Whether the server asks AniList. Otherwise it answers from its cache only. */
export const useGetAnilistCacheLayerStatus = query("ANILIST", "GetAnilistCacheLayerStatus").returns<boolean>({
    gcTime: 0,
})

const loadCacheLayerStatus = loadRecord("ANILIST", "GetAnilistCacheLayerStatus").returns<boolean>()

/** Takes whether the server shall ask AniList. The operation only says to do the opposite of what it does. */
export function useToggleAnilistCacheLayerStatus() {
    return useRecordChange(API_ENDPOINTS.ANILIST.ToggleAnilistCacheLayerStatus, {
        record: "anilist-cache-layer",
        build: async (asksAnilist: boolean) => ((await loadCacheLayerStatus()) === asksAnilist ? undefined : {}),
        refetches: [invalidate("ANILIST", "GetAnilistCacheLayerStatus")],
    })
}
