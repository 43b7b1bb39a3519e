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
    if (!pickId) return () => queryClient.invalidateQueries({ queryKey: [key] })
    return (reply, body) => {
        const id = pickId(reply, body)
        return id ? queryClient.invalidateQueries({ queryKey: [key, String(id)] }) : undefined
    }
}

/** One step made of several. */
export function inOrder<Reply, Body>(...steps: SuccessStep<Reply, Body>[]): SuccessStep<Reply, Body> {
    return async (reply, body) => {
        for (const step of steps) await step(reply, body)
    }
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
