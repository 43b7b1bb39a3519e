import type { ShownRequest } from "./request-content"

/**
 * Combines several requests into one, whose response is `data`. It reports an error only after all requests have
 * finished. Its `refetch` repeats only the failed ones.
 */
export function joinRequests<Reply>(requests: ShownRequest<unknown>[], data: Reply | undefined): ShownRequest<Reply> {
    const failed = requests.filter(({ error }) => error)
    const haveEnded = requests.every(({ data, error }) => error || data !== undefined)
    return {
        data,
        error: (haveEnded && failed[0]?.error) || null,
        get isFetching() {
            return failed.some(({ isFetching }) => isFetching)
        },
        refetch: () => Promise.all(failed.map(({ refetch }) => refetch())),
    }
}
