import { readableSize } from "../library/readable-size"
import type { Operations } from "../operation"

/** Initial sizes of the simulated caches, in bytes. */
const fileCache = () => ({ manga: 184_000_000, onlinestream: 3_200_000, videofiles: 2_480_000_000 })

type Bucket = keyof ReturnType<typeof fileCache>

export const filecacheOperations: Operations<"FILECACHE"> = {
    GetFileCacheTotalSize({ state }) {
        const sizes = Object.values(state.get(fileCache))
        return readableSize(sizes.reduce((total, size) => total + size, 0))
    },
    RemoveFileCacheBucket({ state }, { bucket }: { bucket: Bucket }) {
        state.get(fileCache)[bucket] = 0
    },
    GetFileCacheMediastreamVideoFilesTotalSize: ({ state }) => readableSize(state.get(fileCache).videofiles),
    ClearFileCacheMediastreamVideoFiles({ state }) {
        state.get(fileCache).videofiles = 0
    },
}
