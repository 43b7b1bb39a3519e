import { mutation } from "./hook-factories"
import { success } from "./success-steps"

/** In the server's own words. Computed only when it is asked for. */
export const useGetFileCacheTotalSize = mutation("FILECACHE", "GetFileCacheTotalSize").sends<void, string>()

export const useRemoveFileCacheBucket = mutation("FILECACHE", "RemoveFileCacheBucket").sends<{
    bucket: "manga" | "onlinestream"
}>({ onSuccess: [success("Cache cleared")] })

export const useClearFileCacheMediastreamVideoFiles = mutation(
    "FILECACHE",
    "ClearFileCacheMediastreamVideoFiles",
).sends({ onSuccess: [success("Cache cleared")] })
