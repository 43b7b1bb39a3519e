import type { ShownRequest } from "./request-content"

/**
 * Combines several requests into one that returns `data`. The combined request fails only once all of them have
 * finished and at least one has failed. Its `refetch` repeats the failed requests.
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
