import { type UseMutationOptions, useMutation } from "@tanstack/react-query"
import { sendInTurn } from "./change-queue"
import { reportFailedMutation } from "./failure-toasts"
import { type ServerRequest, tovFetch } from "./request"
import { atOnce, type SuccessStep } from "./success-steps"

export interface ServerMutationOptions<Reply, Body>
    extends Omit<UseMutationOptions<Reply | undefined, Error, Body>, "mutationFn" | "onSettled" | "scope">,
        Pick<ServerRequest, "endpoint" | "method" | "asksForPassword"> {
    /** Names the record that it changes, for those whose changes are sent one after another. */
    record?: string
    /** They follow a failure, too: of several things the server may have changed some. */
    refetches?: SuccessStep<Reply, Body>[]
}

/** Sends what `mutate` is given as the body. An `onError` takes the place of the toasts for failures. */
export function useServerMutation<Reply = unknown, Body = void>(options: ServerMutationOptions<Reply, Body>) {
    const { endpoint, method, asksForPassword, record, refetches = [], ...mutationOptions } = options
    return useMutation({
        mutationFn: (data: Body) => {
            const send = () => tovFetch<Reply>({ endpoint, method, data, asksForPassword })
            return record ? sendInTurn(record, send) : send()
        },
        onError: reportFailedMutation,
        ...mutationOptions,
        onSettled: (reply, _, data) => atOnce(...refetches)(reply, data),
    })
}
