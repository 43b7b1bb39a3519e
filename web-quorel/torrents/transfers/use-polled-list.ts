import { useState } from "react"
import type { ServerQuery } from "@/core/api/server-query"

/** Polls a list. After a failed request, polling stops until the user retries. */
export function usePolledList<Item, Options extends object>(
    useList: (options: Options & { enabled: boolean }) => ServerQuery<Item[]>,
    options: Options,
) {
    const [enabled, setEnabled] = useState(true)
    const { data, isError, isFetching, isLoading, refetch } = useList({ ...options, enabled })
    // A query keeps its error while it retries, so wait until the request has finished.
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
