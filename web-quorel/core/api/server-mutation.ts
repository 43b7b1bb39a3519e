import { type UseMutationOptions, useMutation } from "@tanstack/react-query"
import { reportFailedMutation } from "./failure-toasts"
import { type ServerRequest, tovFetch } from "./request"
import { inOrder, type SuccessStep } from "./success-steps"

export interface ServerMutationOptions<Reply, Body>
    extends Omit<UseMutationOptions<Reply | undefined, Error, Body>, "mutationFn" | "onSettled">,
        Pick<ServerRequest, "endpoint" | "method" | "asksForPassword"> {
    /** They follow a failure, too: of several things the server may have changed some. */
    refetches?: SuccessStep<Reply, Body>[]
}

/** Sends what `mutate` is given as the body. An `onError` takes the place of the toasts for failures. */
export function useServerMutation<Reply = unknown, Body = void>(options: ServerMutationOptions<Reply, Body>) {
    const { endpoint, method, asksForPassword, refetches = [], ...mutationOptions } = options
    return useMutation({
        mutationFn: (data: Body) => tovFetch<Reply>({ endpoint, method, data, asksForPassword }),
        onError: reportFailedMutation,
        ...mutationOptions,
        onSettled: (reply, _, data) => inOrder(...refetches)(reply, data),
    })
}
