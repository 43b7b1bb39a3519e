import type { Query } from "@tanstack/react-query"
import { toast } from "../browser/toast"
import { queryClient } from "../state/query-client"
import type { PathValue } from "./endpoint-path"
import { API_ENDPOINTS, type EndpointGroup, type OperationName } from "./endpoints"

/** What a mutation hook does once the server has made the change. Each step is awaited before the next one. */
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

/** Refetches what the screen shows of an operation: all of it, or only what `pickId` names. */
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
    // The cache takes a new answer in place of one that is on its way, unless that is the first.
    const isFirst = ({ state }: Query) => state.data === undefined
    for (const query of queryClient.getQueryCache().findAll({ queryKey, type: "active", predicate: isFirst })) {
        void query.cancel({ silent: true })
    }
    return queryClient.invalidateQueries({ queryKey })
}

/** One step made of several. */
export function inOrder<Reply, Body>(...steps: SuccessStep<Reply, Body>[]): SuccessStep<Reply, Body> {
    return async (reply, body) => {
        for (const step of steps) await step(reply, body)
    }
}

/**
 * One step made of several refetches. Started at once, they take the place of all that were asked for before the change.
 */
export function atOnce<Reply, Body>(...refetches: SuccessStep<Reply, Body>[]): SuccessStep<Reply, Body> {
    return (reply, body) => Promise.all(refetches.map((refetch) => refetch(reply, body)))
}

/** Starts a step without holding up the next one. */
export function withoutWaiting<Reply, Body>(step: SuccessStep<Reply, Body>): SuccessStep<Reply, Body> {
    return (reply, body) => {
        step(reply, body)
    }
}

/** Keeps the returned record as the result of the operation that reads it. An empty reply ends the record. */
export function writeReplyTo<Group extends EndpointGroup>(group: Group, name: OperationName<Group>): SuccessStep {
    const { key } = API_ENDPOINTS[group][name]
    return (reply) => {
        queryClient.setQueryData([key], reply ?? null)
    }
}
