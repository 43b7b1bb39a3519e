import { mutation } from "./hook-factories"
import { success } from "./success-steps"

/**
 * The server responds with the size as formatted text. This is a mutation, because the server should only compute the
 * size when the user asks for it.
 */
export const useGetFileCacheTotalSize = mutation("FILECACHE", "GetFileCacheTotalSize").sends<void, string>()

export const useRemoveFileCacheBucket = mutation("FILECACHE", "RemoveFileCacheBucket").sends<{
    bucket: "manga" | "onlinestream"
}>({ onSuccess: [success("Cache cleared")] })

export const useClearFileCacheMediastreamVideoFiles = mutation(
    "FILECACHE",
    "ClearFileCacheMediastreamVideoFiles",
).sends({ onSuccess: [success("Cache cleared")] })
