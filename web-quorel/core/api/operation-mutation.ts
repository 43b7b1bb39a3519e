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
    /** Values that identify what is changed, such as a media ID. They become part of the mutation key. */
    about?: readonly unknown[]
    method?: HttpMethod
}

/** Use this for hooks whose mutation key or steps depend on their arguments, and `mutation` for all others. */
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
