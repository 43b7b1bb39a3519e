import { hashKey, QueryCache, QueryClient, type QueryKey } from "@tanstack/react-query"

const lastFailures = new WeakMap<object, Error>()

const queryCache = new QueryCache({
    onError: (error, query) => {
        // Ignore failures of queries that no component uses, such as prefetches. Otherwise, a screen that requests the
        // data later would show their errors.
        if (query.getObserversCount() > 0) lastFailures.set(query, error)
    },
    onSuccess: (_, query) => lastFailures.delete(query),
})

/**
 * The page's cache of server responses. Requests are sent even if the browser reports that it's offline, because the
 * server may run on this machine.
 */
export const queryClient = new QueryClient({
    queryCache,
    defaultOptions: {
        queries: { networkMode: "always", refetchOnWindowFocus: false, retry: false },
        mutations: { networkMode: "always" },
    },
})

/**
 * Returns the last error that occurred while a component was using the query, or null if a request has succeeded since.
 * This error is kept while the request is repeated, whereas the query's own `error` may be reset.
 */
export function getLastFailure(queryKey: QueryKey): Error | null {
    const query = queryCache.get(hashKey(queryKey))
    return (query && lastFailures.get(query)) ?? null
}
