import { useState } from "react"
import type { ServerQuery } from "@/core/api/server-query"

/** Asks for a list again and again. When a request fails, the next one waits for the user. */
export function usePolledList<Item, Options extends object>(
    useList: (options: Options & { enabled: boolean }) => ServerQuery<Item[]>,
    options: Options,
) {
    const [enabled, setEnabled] = useState(true)
    const { data, isError, isFetching, isLoading, refetch } = useList({ ...options, enabled })
    // A query that asks once more keeps its error until the reply.
    if (enabled && isError && !isFetching) setEnabled(false)
    return {
        items: data?.filter((item) => !!item) ?? [],
        isLoading,
        hasFailed: isError,
        isRetrying: isFetching,
        retry: () => setEnabled(true),
        refetch,
    }
}
