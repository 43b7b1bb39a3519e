import type { QueryKey } from "@tanstack/react-query"
import type { EntryType } from "../records/list-entry"

/** Milliseconds for which an entry that was loaded ahead is not loaded again. */
export const PREFETCH_FRESH_FOR = 10_000

const prefetchedAt = new Map<string, number>()

export function rememberEntryPrefetch(type: EntryType, id: string): void {
    prefetchedAt.set(getEntryKey(type, id), Date.now())
}

export function forgetEntryPrefetches(): void {
    prefetchedAt.clear()
}

/** Milliseconds for which the entry's last prefetch still counts as fresh. */
export function getEntryPrefetchFreshness(type: EntryType, id: string | number | null | undefined): number {
    const time = id ? prefetchedAt.get(getEntryKey(type, id)) : undefined
    return time ? Math.max(0, time + PREFETCH_FRESH_FOR - Date.now()) : 0
}

/**
 * The `staleTime` of queries whose key holds an entry's id: the page of a warmed entry opens without asking again. It
 * counts from when the data came, so it is the whole window, not what is left of it.
 */
export function freshWhilePrefetched(type: EntryType) {
    return ({ queryKey: [, id] }: { queryKey: QueryKey }) =>
        getEntryPrefetchFreshness(type, String(id)) > 0 ? PREFETCH_FRESH_FOR : 0
}

function getEntryKey(type: EntryType, id: string | number): string {
    return `${type}:${id}`
}
