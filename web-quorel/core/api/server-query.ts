import { type UseQueryOptions, type UseQueryResult, useQuery } from "@tanstack/react-query"
import { useEffect, useRef, useState } from "react"
import { getLastFailure } from "../state/query-client"
import { reportFailedQuery } from "./failure-toasts"
import { type ServerRequest, tovFetch } from "./request"

export interface ServerQueryOptions<Reply> extends Omit<UseQueryOptions<Reply | null>, "queryFn">, ServerRequest {
    /** Shows no toast when the query fails. */
    muteError?: boolean
    /**
     * For an editor, which replaces the whole record: it asks when it is mounted, and knows nothing before that answer.
     */
    startsAnew?: boolean
    /** The request goes out once this has ended. */
    waitFor?: () => Promise<unknown>
}

/** What a screen knows of a request. Its first loading ends with an answer or a failure, and never comes back. */
export interface ServerQuery<Reply>
    extends Pick<UseQueryResult<Reply | null>, "dataUpdatedAt" | "isFetching" | "isPlaceholderData" | "refetch"> {
    /** Undefined before the first answer; null when the server has none. */
    data: Reply | null | undefined
    /** The failure since the last answer. It lasts until the next one, also while the request is sent again. */
    error: Error | null
    isError: boolean
    /** It has failed, and no earlier answer is there to show. */
    isLoadingError: boolean
    isSuccess: boolean
    isLoading: boolean
}

/** What a screen knows of a list; undefined before the first answer. */
export interface ServerList<Item> extends ServerQuery<Item[]> {
    data: Item[] | undefined
}

const toList = <Item>(answer: Item[] | null) => answer ?? []

/** The server may have nothing in place of a list without entries. */
export function useServerList<Item>(options: ServerQueryOptions<Item[]>): ServerList<Item> {
    return useServerQuery({ ...options, select: toList }) as ServerList<Item>
}

/** One that polls tells of an outage once. */
export function useServerQuery<Reply>(options: ServerQueryOptions<Reply>): ServerQuery<Reply> {
    const {
        endpoint,
        method,
        data: body,
        params,
        muteError = false,
        startsAnew = false,
        waitFor,
        ...cacheOptions
    } = options
    const query = useQuery({
        ...cacheOptions,
        ...(startsAnew && { refetchOnMount: "always" }),
        // The cache takes an undefined result for a failure.
        queryFn: async () => {
            await waitFor?.()
            return (await tovFetch<Reply>({ endpoint, method, data: body, params })) ?? null
        },
    })

    const [mountedAt] = useState(Date.now)
    const isOutdated = startsAnew && query.dataUpdatedAt < mountedAt
    const data = isOutdated ? undefined : query.data
    const isSuccess = query.isSuccess && !isOutdated
    const error = query.isSuccess ? null : (query.error ?? getLastFailure(cacheOptions.queryKey))
    const isPolling = typeof cacheOptions.refetchInterval === "number"
    const isOutageTold = useRef(false)
    useEffect(() => {
        if (isSuccess) isOutageTold.current = false
        if (!error || muteError || (isPolling && isOutageTold.current)) return
        isOutageTold.current = true
        reportFailedQuery(error)
    }, [error, isSuccess, muteError, isPolling])

    // Each member is read from the query only when its reader asks for it, since what is read draws the reader anew.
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
