import { type UseMutationOptions, useMutation } from "@tanstack/react-query"
import { reportFailedMutation } from "./failure-toasts"
import { type ServerRequest, tovFetch } from "./request"

export interface ServerMutationOptions<Reply, Body>
    extends Omit<UseMutationOptions<Reply | undefined, Error, Body>, "mutationFn">,
        Pick<ServerRequest, "endpoint" | "method" | "asksForPassword"> {}

/** Sends what `mutate` is given as the body. An `onError` takes the place of the toasts for failures. */
export function useServerMutation<Reply = unknown, Body = void>(options: ServerMutationOptions<Reply, Body>) {
    const { endpoint, method, asksForPassword, ...mutationOptions } = options
    return useMutation({
        mutationFn: (data: Body) => tovFetch<Reply>({ endpoint, method, data, asksForPassword }),
        onError: reportFailedMutation,
        ...mutationOptions,
    })
}
