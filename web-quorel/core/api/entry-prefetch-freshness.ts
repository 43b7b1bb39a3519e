import type { QueryKey } from "@tanstack/react-query"
import type { EntryType } from "../records/list-entry"

/** Time in ms for which a prefetched entry counts as fresh. */
export const PREFETCH_FRESH_FOR = 10_000

const prefetchedAt = new Map<string, number>()

export function rememberEntryPrefetch(type: EntryType, id: string): void {
    prefetchedAt.set(getEntryKey(type, id), Date.now())
}

export function forgetEntryPrefetches(): void {
    prefetchedAt.clear()
}

/** Returns how long the entry's last prefetch remains fresh, in ms. */
export function getEntryPrefetchFreshness(type: EntryType, id: string | number | null | undefined): number {
    const time = id ? prefetchedAt.get(getEntryKey(type, id)) : undefined
    return time ? Math.max(0, time + PREFETCH_FRESH_FOR - Date.now()) : 0
}

/**
 * Returns a `staleTime` for queries whose key contains an entry's ID, so that the page of a prefetched entry doesn't
 * request the same data again. This isn't the remaining time, because TanStack Query counts `staleTime` from the moment
 * when the data was loaded.
 */
export function freshWhilePrefetched(type: EntryType) {
    return ({ queryKey: [, id] }: { queryKey: QueryKey }) =>
        getEntryPrefetchFreshness(type, String(id)) > 0 ? PREFETCH_FRESH_FOR : 0
}

function getEntryKey(type: EntryType, id: string | number): string {
    return `${type}:${id}`
}
