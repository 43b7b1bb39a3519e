import type { PathValue } from "./endpoint-path"
import type { HttpMethod } from "./endpoints"
import type { QueryOptions } from "./hook-factories"
import { useServerQuery } from "./server-query"

/** What a screen knows of a request before it can be sent. */
export type Unfinished<Request> = { [Name in keyof Request]?: Request[Name] | null }

interface Operation {
    key: string
    methods: readonly [HttpMethod, ...HttpMethod[]]
    endpoint: string
}

interface OperationQueryOptions<Reply> extends QueryOptions<Reply> {
    data: object
    /** What selects the result; it follows the operation in the query's key. The query waits for all of it. */
    about: readonly unknown[]
}

/** For a hook whose key holds other values than the members of its body. All others are made by `query`. */
export function useOperationQuery<Reply>(
    { key, methods: [method], endpoint }: Operation,
    { about, enabled = true, ...options }: OperationQueryOptions<Reply>,
) {
    return useServerQuery<Reply>({
        ...options,
        method,
        endpoint,
        queryKey: [key, ...about],
        enabled: enabled && about.every((value) => value === false || !!value),
    })
}

/** Keys hold ids as text, whichever type the caller has. */
export function toIdText(id: PathValue): string {
    return id ? String(id) : ""
}
