import { hashKey, QueryCache, QueryClient, type QueryKey } from "@tanstack/react-query"

const lastFailures = new WeakMap<object, Error>()

const queryCache = new QueryCache({
    onError: (error, query) => {
        // What fails while it is loaded ahead is no news for the screen that asks for it later.
        if (query.getObserversCount() > 0) lastFailures.set(query, error)
    },
    onSuccess: (_, query) => lastFailures.delete(query),
})

/**
 * The page's one cache of what the server sent. The server runs on this machine, so requests go out also while the
 * browser reports that it is offline.
 */
export const queryClient = new QueryClient({
    queryCache,
    defaultOptions: {
        queries: { networkMode: "always", refetchOnWindowFocus: false, retry: false },
        mutations: { networkMode: "always" },
    },
})

/** Why a screen's request has no answer, also while it is sent again: the cache itself forgets the reason then. */
export function getLastFailure(queryKey: QueryKey): Error | null {
    const query = queryCache.get(hashKey(queryKey))
    return (query && lastFailures.get(query)) ?? null
}
