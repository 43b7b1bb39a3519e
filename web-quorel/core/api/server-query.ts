import { type UseQueryOptions, useQuery } from "@tanstack/react-query"
import { useAtomValue } from "jotai"
import { useEffect, useRef } from "react"
import { serverAuthTokenAtom } from "../state/server-auth-token"
import { reportFailedQuery } from "./failure-toasts"
import { type ServerRequest, tovFetch } from "./request"

export interface ServerQueryOptions<Reply>
    extends Omit<UseQueryOptions<Reply | null>, "queryFn">,
        Omit<ServerRequest, "password"> {
    /** Shows no toast when the query fails. */
    muteError?: boolean
}

/** One that polls tells of an outage once. Its `data` is null when the reply had none: the cache takes an undefined result for a failure. */
export function useServerQuery<Reply>(options: ServerQueryOptions<Reply>) {
    const { endpoint, method, data, params, muteError = false, ...cacheOptions } = options
    const password = useAtomValue(serverAuthTokenAtom)
    const query = useQuery({
        ...cacheOptions,
        queryFn: async () => (await tovFetch<Reply>({ endpoint, method, data, params, password })) ?? null,
    })

    const { error, isSuccess } = query
    const isPolling = typeof cacheOptions.refetchInterval === "number"
    const isOutageTold = useRef(false)
    useEffect(() => {
        if (isSuccess) isOutageTold.current = false
        if (!error || muteError || (isPolling && isOutageTold.current)) return
        isOutageTold.current = true
        reportFailedQuery(error)
    }, [error, isSuccess, muteError, isPolling])

    return query
}
