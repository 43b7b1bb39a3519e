import type { HttpMethod } from "./endpoints"
import type { MutationOptions } from "./hook-factories"
import { useServerMutation } from "./server-mutation"
import { inOrder } from "./success-steps"

export interface Operation {
    key: string
    methods: readonly [HttpMethod, ...HttpMethod[]]
    endpoint: string
}

interface OperationMutationOptions<Reply, Body> extends MutationOptions<Reply, Body> {
    /** Values that become part of the mutation key, such as a media ID. */
    about?: readonly unknown[]
    method?: HttpMethod
}

/**
 * Use this inside hooks that `mutation` can't create, for example because their mutation key or steps depend on their
 * arguments.
 */
export function useOperationMutation<Reply = unknown, Body = void>(
    { key, methods, endpoint }: Operation,
    { about = [], method = methods[0], onSuccess = [], ...options }: OperationMutationOptions<Reply, Body>,
) {
    return useServerMutation<Reply, Body>({
        ...options,
        endpoint,
        method,
        mutationKey: [key, ...about],
        onSuccess: inOrder(...onSuccess),
    })
}
