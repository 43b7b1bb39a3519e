import { type UseMutationOptions, useMutation } from "@tanstack/react-query"
import { useAtomValue } from "jotai"
import { useMemo } from "react"
import { serverAuthTokenAtom } from "../state/server-auth-token"
import { reportFailedMutation } from "./failure-toasts"
import { type ServerRequest, sendChange, tovFetch } from "./request"

export interface ServerMutationOptions<Reply, Body>
    extends Omit<UseMutationOptions<Reply | undefined, Error, Body>, "mutationFn">,
        Pick<ServerRequest, "endpoint" | "method" | "asksForPassword"> {}

/** Sends what `mutate` is given as the body. An `onError` takes the place of the toasts for failures. */
export function useServerMutation<Reply = unknown, Body = void>(options: ServerMutationOptions<Reply, Body>) {
    const { endpoint, method, asksForPassword, ...mutationOptions } = options
    const password = useAtomValue(serverAuthTokenAtom)
    return useMutation({
        mutationFn: (data: Body) => sendChange<Reply>({ endpoint, method, data, password, asksForPassword }),
        onError: reportFailedMutation,
        ...mutationOptions,
    })
}

/** For requests that an event handler sends without a hook of their own. */
export function useTovFetch() {
    const password = useAtomValue(serverAuthTokenAtom)
    return useMemo(
        () => ({
            tovFetch: <Reply>(
                endpoint: string,
                method: ServerRequest["method"],
                data?: unknown,
                params?: ServerRequest["params"],
            ) => tovFetch<Reply>({ endpoint, method, data, params, password }),
        }),
        [password],
    )
}
