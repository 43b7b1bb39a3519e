import { hashKey, QueryCache, QueryClient, type QueryKey } from "@tanstack/react-query"

const lastFailures = new WeakMap<object, Error>()

const queryCache = new QueryCache({
    onError: (error, query) => {
        // Ignore failed prefetches, so that a screen that requests the data later doesn't show their error.
        if (query.getObserversCount() > 0) lastFailures.set(query, error)
    },
    onSuccess: (_, query) => lastFailures.delete(query),
})

/**
 * The page's only cache of server responses. Requests are sent even if the browser is offline, because the server runs
 * on this machine.
 */
export const queryClient = new QueryClient({
    queryCache,
    defaultOptions: {
        queries: { networkMode: "always", refetchOnWindowFocus: false, retry: false },
        mutations: { networkMode: "always" },
    },
})

/**
 * Returns the error of a query's last request. Unlike the query's own `error`, it remains available while the request
 * is repeated.
 */
export function getLastFailure(queryKey: QueryKey): Error | null {
    const query = queryCache.get(hashKey(queryKey))
    return (query && lastFailures.get(query)) ?? null
}
