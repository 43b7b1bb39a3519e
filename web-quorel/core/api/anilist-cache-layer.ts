import { API_ENDPOINTS } from "./endpoints"
import { query } from "./hook-factories"
import { loadRecord } from "./load-record"
import { useRecordChange } from "./record-change"
import { invalidate } from "./success-steps"

/** Returns whether the server sends requests to AniList. If false, the server only uses its cache. */
export const useGetAnilistCacheLayerStatus = query("ANILIST", "GetAnilistCacheLayerStatus").returns<boolean>({
    gcTime: 0,
})

const loadCacheLayerStatus = loadRecord("ANILIST", "GetAnilistCacheLayerStatus").returns<boolean>()

/**
 * Pass true to `mutate` to allow requests to AniList, and false to stop them. The server can only toggle this setting,
 * so its current value is loaded first.
 */
export function useToggleAnilistCacheLayerStatus() {
    return useRecordChange(API_ENDPOINTS.ANILIST.ToggleAnilistCacheLayerStatus, {
        record: "anilist-cache-layer",
        build: async (asksAnilist: boolean) => ((await loadCacheLayerStatus()) === asksAnilist ? undefined : {}),
        refetches: [invalidate("ANILIST", "GetAnilistCacheLayerStatus")],
    })
}
