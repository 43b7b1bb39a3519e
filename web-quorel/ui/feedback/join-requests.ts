import type { ShownRequest } from "./request-content"

/** Several requests, drawn as one with the given data. It fails once all have ended; "Retry" repeats those that failed. */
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
