import { type UseQueryOptions, type UseQueryResult, useQuery } from "@tanstack/react-query"
import { useEffect, useRef, useState } from "react"
import { getLastFailure } from "../state/query-client"
import { reportFailedQuery } from "./failure-toasts"
import { type ServerRequest, tovFetch } from "./request"

export interface ServerQueryOptions<Reply> extends Omit<UseQueryOptions<Reply | null>, "queryFn">, ServerRequest {
    /** If true, failures show no toast. */
    muteError?: boolean
    /**
     * For editors, so that users don't edit outdated values. The query is sent on every mount, and has no data until
     * its response arrives.
     */
    ignoresCachedData?: boolean
    /** The request is sent once the returned promise resolves. */
    waitFor?: () => Promise<unknown>
}

/** State of a request. `isLoading` is true while the first request is pending, but not during later requests. */
export interface ServerQuery<Reply>
    extends Pick<UseQueryResult<Reply | null>, "dataUpdatedAt" | "isFetching" | "isPlaceholderData" | "refetch"> {
    /** Undefined until the first response. Null if the server has no data. */
    data: Reply | null | undefined
    /** The last error, or null if a request has succeeded since. Remains set while the request is repeated. */
    error: Error | null
    isError: boolean
    /** Whether the request has failed and there is no earlier data to show. */
    isLoadingError: boolean
    isSuccess: boolean
    isLoading: boolean
}

/** State of a request for a list. `data` is undefined until the first response, and never null. */
export interface ServerList<Item> extends ServerQuery<Item[]> {
    data: Item[] | undefined
}

const toList = <Item>(answer: Item[] | null) => answer ?? []

/** Loads a list. If the server sends null, the list is empty. */
export function useServerList<Item>(options: ServerQueryOptions<Item[]>): ServerList<Item> {
    return useServerQuery({ ...options, select: toList }) as ServerList<Item>
}

/**
 * Loads data and shows a toast for most failures. If the query polls at a fixed interval, there is only one toast per
 * outage.
 */
export function useServerQuery<Reply>(options: ServerQueryOptions<Reply>): ServerQuery<Reply> {
    const {
        endpoint,
        method,
        data: body,
        params,
        muteError = false,
        ignoresCachedData = false,
        waitFor,
        ...cacheOptions
    } = options
    const query = useQuery({
        ...cacheOptions,
        ...(ignoresCachedData && { refetchOnMount: "always" }),
        // Return null instead of undefined, which TanStack Query treats as a failure.
        queryFn: async () => {
            await waitFor?.()
            return (await tovFetch<Reply>({ endpoint, method, data: body, params })) ?? null
        },
    })

    const [mountedAt] = useState(Date.now)
    const isOutdated = ignoresCachedData && query.dataUpdatedAt < mountedAt
    const data = isOutdated ? undefined : query.data
    const isSuccess = query.isSuccess && !isOutdated
    const error = query.isSuccess ? null : (query.error ?? getLastFailure(cacheOptions.queryKey))
    const isPolling = typeof cacheOptions.refetchInterval === "number"
    const isOutageReported = useRef(false)
    useEffect(() => {
        if (isSuccess) isOutageReported.current = false
        if (!error || muteError || (isPolling && isOutageReported.current)) return
        isOutageReported.current = true
        reportFailedQuery(error)
    }, [error, isSuccess, muteError, isPolling])

    // Use getters, because TanStack Query tracks which properties a component reads, and re-renders it only if one of
    // them changes.
    return {
        error,
        isError: error !== null,
        isLoadingError: error !== null && data === undefined,
        isSuccess,
        isLoading: (query.isLoading || isOutdated) && !error,
        data,
        get dataUpdatedAt() {
            return query.dataUpdatedAt
        },
        get isFetching() {
            return query.isFetching
        },
        get isPlaceholderData() {
            return query.isPlaceholderData
        },
        refetch: query.refetch,
    }
}
