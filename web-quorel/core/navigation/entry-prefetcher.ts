import type { QueryClient } from "@tanstack/react-query"
import { fillPath } from "../api/endpoint-path"
import { API_ENDPOINTS } from "../api/endpoints"
import { getEntryPrefetchFreshness, PREFETCH_FRESH_FOR, rememberEntryPrefetch } from "../api/entry-prefetch-freshness"
import { tovFetch } from "../api/request"
import type { EntryType } from "../records/list-entry"
import { getEntryType } from "./entry-address"
import { PrefetchBudget } from "./prefetch-budget"

const KEPT_UNUSED_FOR = 90_000
const LONGEST_QUEUE = 24

interface EntryPrefetchTarget {
    key: string
    type: EntryType
    id: string
}

const ENTRY_OPERATIONS = {
    anime: API_ENDPOINTS.ANIME_ENTRIES.GetAnimeEntry,
    manga: API_ENDPOINTS.MANGA.GetMangaEntry,
}

let prefetcher: EntryPrefetcher | undefined

export function setupEntryPrefetcher(queryClient: QueryClient, isEnabled: () => boolean = () => true): void {
    prefetcher?.stop()
    prefetcher = new EntryPrefetcher(queryClient, isEnabled)
}

/**
 * Prefetches the data for a link to an anime's or manga's page. Ignores other links, including those to offline pages.
 */
export function prefetchEntryFromHref(href: string, { bypassBudget = false } = {}): void {
    prefetcher?.request(href, bypassBudget)
}

/**
 * Prefetches entries within a budget and queues the others, so that moving the pointer across a grid of cards doesn't
 * flood the server.
 */
class EntryPrefetcher {
    private readonly budget = new PrefetchBudget()
    private readonly waiting = new Map<string, EntryPrefetchTarget>()
    private readonly inFlight = new Set<string>()
    private drainTimer: ReturnType<typeof setTimeout> | undefined

    constructor(
        private readonly queryClient: QueryClient,
        private readonly isEnabled: () => boolean,
    ) {}

    request(href: string, bypassBudget: boolean): void {
        if (!this.isEnabled()) {
            this.stop()
            return
        }
        const target = findTarget(href)
        if (!target || this.isWarm(target)) return

        if (bypassBudget) {
            this.waiting.delete(target.key)
            void this.prefetch(target)
        } else if (!this.waiting.has(target.key)) {
            if (this.budget.take()) void this.prefetch(target)
            else this.enqueue(target)
        }
    }

    stop(): void {
        this.waiting.clear()
        clearTimeout(this.drainTimer)
        this.drainTimer = undefined
    }

    private enqueue(target: EntryPrefetchTarget): void {
        const [oldest] = this.waiting.keys()
        if (oldest && this.waiting.size >= LONGEST_QUEUE) this.waiting.delete(oldest)
        this.waiting.set(target.key, target)
        this.scheduleDrain()
    }

    private scheduleDrain(): void {
        if (this.drainTimer !== undefined || this.waiting.size === 0) return
        this.drainTimer = setTimeout(() => this.drain(), this.budget.getWait())
    }

    private drain(): void {
        this.drainTimer = undefined
        if (!this.isEnabled()) {
            this.stop()
            return
        }
        for (const target of this.waiting.values()) {
            const isWarm = this.isWarm(target)
            if (!isWarm && !this.budget.take()) break
            this.waiting.delete(target.key)
            if (!isWarm) void this.prefetch(target)
        }
        this.scheduleDrain()
    }

    /** Never rejects. If the request fails, the page repeats the request when it opens. */
    private async prefetch({ key, type, id }: EntryPrefetchTarget): Promise<void> {
        const { endpoint, methods } = ENTRY_OPERATIONS[type]
        this.inFlight.add(key)
        await this.queryClient.prefetchQuery({
            queryKey: getQueryKey(type, id),
            queryFn: () => tovFetch({ endpoint: fillPath(endpoint, id), method: methods[0] }),
            staleTime: PREFETCH_FRESH_FOR,
            gcTime: KEPT_UNUSED_FOR,
        })
        rememberEntryPrefetch(type, id)
        this.inFlight.delete(key)
        this.scheduleDrain()
    }

    private isWarm({ key, type, id }: EntryPrefetchTarget): boolean {
        if (this.inFlight.has(key) || getEntryPrefetchFreshness(type, id) > 0) return true
        const loadedAt = this.queryClient.getQueryState(getQueryKey(type, id))?.dataUpdatedAt ?? 0
        return Date.now() - loadedAt < PREFETCH_FRESH_FOR
    }
}

function findTarget(href: string): EntryPrefetchTarget | undefined {
    const { origin } = window.location
    if (!URL.canParse(href, origin)) return undefined
    const address = new URL(href, origin)
    const id = address.searchParams.get("id")
    const type = getEntryType(address.pathname)
    const isWithoutNetwork = address.pathname.startsWith("/offline/")
    if (!id || !type || address.origin !== origin || isWithoutNetwork) return undefined
    return { key: `${type}:${id}`, type, id }
}

function getQueryKey(type: EntryType, id: string): string[] {
    return [ENTRY_OPERATIONS[type].key, id]
}
