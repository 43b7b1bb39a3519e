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
    /** What the change is about; it follows the operation in the mutation's key. */
    about?: readonly unknown[]
    method?: HttpMethod
}

/** For a hook whose key or steps depend on its arguments. All others are made by `mutation`. */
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
