import { type UseQueryOptions, useQuery } from "@tanstack/react-query"
import { useAtomValue } from "jotai"
import { useEffect } from "react"
import { serverAuthTokenAtom } from "../state/server-auth-token"
import { reportFailedQuery } from "./failure-toasts"
import { type ServerRequest, tovFetch } from "./request"

export interface ServerQueryOptions<Reply>
    extends Omit<UseQueryOptions<Reply | null>, "queryFn">,
        Omit<ServerRequest, "password"> {
    /** Shows no toast when the query fails. */
    muteError?: boolean
}

/** Its `data` is null when the reply had none: the cache takes an undefined result for a failure. */
export function useServerQuery<Reply>(options: ServerQueryOptions<Reply>) {
    const { endpoint, method, data, params, muteError = false, ...cacheOptions } = options
    const password = useAtomValue(serverAuthTokenAtom)
    const query = useQuery({
        ...cacheOptions,
        queryFn: async () => (await tovFetch<Reply>({ endpoint, method, data, params, password })) ?? null,
    })

    const { error } = query
    useEffect(() => {
        if (error && !muteError) reportFailedQuery(error)
    }, [error, muteError])

    return query
}
