import type { Query } from "@tanstack/react-query"
import { toast } from "../browser/toast"
import { queryClient } from "../state/query-client"
import type { PathValue } from "./endpoint-path"
import { API_ENDPOINTS, type EndpointGroup, type OperationName } from "./endpoints"

/** A function that runs after a mutation, for example to show a toast or refetch data. */
export type SuccessStep<Reply = unknown, Body = unknown> = (reply: Reply | undefined, body: Body) => unknown

export function success(text: string): SuccessStep {
    return () => {
        toast.success(text)
    }
}

export function info(text: string): SuccessStep {
    return () => {
        toast.info(text)
    }
}

/**
 * Creates a step that invalidates the cached results of an operation and refetches those on the screen. If `pickId` is
 * set, only results for the ID returned by `pickId` are affected.
 */
export function invalidate<Group extends EndpointGroup, Reply = unknown, Body = unknown>(
    group: Group,
    name: OperationName<Group>,
    pickId?: (reply: Reply | undefined, body: Body) => PathValue,
): SuccessStep<Reply, Body> {
    const { key } = API_ENDPOINTS[group][name]
    if (!pickId) return () => refetch([key])
    return (reply, body) => {
        const id = pickId(reply, body)
        return id ? refetch([key, String(id)]) : undefined
    }
}

function refetch(queryKey: string[]): Promise<void> {
    // Cancel initial loads, because `invalidateQueries` only replaces a pending request if the query already has data.
    const isFirst = ({ state }: Query) => state.data === undefined
    for (const query of queryClient.getQueryCache().findAll({ queryKey, type: "active", predicate: isFirst })) {
        void query.cancel({ silent: true })
    }
    return queryClient.invalidateQueries({ queryKey })
}

/** Combines several steps into one that runs them one after another. */
export function inOrder<Reply, Body>(...steps: SuccessStep<Reply, Body>[]): SuccessStep<Reply, Body> {
    return async (reply, body) => {
        for (const step of steps) await step(reply, body)
    }
}

/**
 * Combines several refetches into one step that starts them at the same time. They replace pending requests, whose
 * results may be from before the mutation.
 */
export function inParallel<Reply, Body>(...refetches: SuccessStep<Reply, Body>[]): SuccessStep<Reply, Body> {
    return (reply, body) => Promise.all(refetches.map((refetch) => refetch(reply, body)))
}

/** Creates a step that starts `step` but doesn't wait for it to finish. */
export function withoutWaiting<Reply, Body>(step: SuccessStep<Reply, Body>): SuccessStep<Reply, Body> {
    return (reply, body) => {
        step(reply, body)
    }
}

/**
 * Creates a step that caches the mutation's response as the result of the given operation. An empty response is cached
 * as null.
 */
export function writeReplyTo<Group extends EndpointGroup>(group: Group, name: OperationName<Group>): SuccessStep {
    const { key } = API_ENDPOINTS[group][name]
    return (reply) => {
        queryClient.setQueryData([key], reply ?? null)
    }
}
