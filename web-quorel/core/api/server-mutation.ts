import { type UseMutationOptions, useMutation } from "@tanstack/react-query"
import { sendInTurn } from "./change-queue"
import { reportFailedMutation } from "./failure-toasts"
import { type ServerRequest, tovFetch } from "./request"
import { inParallel, type SuccessStep } from "./success-steps"

export interface ServerMutationOptions<Reply, Body>
    extends Omit<UseMutationOptions<Reply | undefined, Error, Body>, "mutationFn" | "onSettled" | "scope">,
        Pick<ServerRequest, "endpoint" | "method" | "asksForPassword"> {
    /** Name of the changed record. Changes to the same record are sent one after another. */
    record?: string
    /** These also run after a failure, because the server may have made some of the changes. */
    refetches?: SuccessStep<Reply, Body>[]
}

/** Creates a mutation that sends the argument of `mutate` as the body. `onError` replaces the toasts for failures. */
export function useServerMutation<Reply = unknown, Body = void>(options: ServerMutationOptions<Reply, Body>) {
    const { endpoint, method, asksForPassword, record, refetches = [], ...mutationOptions } = options
    return useMutation({
        mutationFn: (data: Body) => {
            const send = () => tovFetch<Reply>({ endpoint, method, data, asksForPassword })
            return record ? sendInTurn(record, send) : send()
        },
        onError: reportFailedMutation,
        ...mutationOptions,
        onSettled: (reply, _, data) => inParallel(...refetches)(reply, data),
    })
}
