import type { MediaStats } from "@/core/records/anilist-stats"

interface Bucket {
    count?: number | null
}

export type Buckets<Name extends keyof MediaStats> = MediaStats[Name] | null | undefined

/** Returns the buckets that contain media. */
export function keepFilled<Item extends Bucket>(buckets: Item[] | null | undefined): (Item & { count: number })[] {
    return (buckets ?? []).filter((bucket): bucket is Item & { count: number } => (bucket.count ?? 0) > 0)
}

/** Returns the buckets that contain media, with the largest first. */
export function rankBuckets<Item extends Bucket>(buckets: Item[] | null | undefined): (Item & { count: number })[] {
    return keepFilled(buckets).sort((a, b) => b.count - a.count)
}
