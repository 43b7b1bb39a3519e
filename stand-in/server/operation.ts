import type { EndpointGroup, EndpointPath, OperationName } from "@/core/api/endpoints"
import type { ServerEvents } from "@/core/socket/socket-events"
import type { ServerState } from "./server-state"

/** A request for an operation. Its body is passed separately. */
export interface Call<Placeholder extends string = string> {
    state: ServerState
    method: string
    /** Values of the placeholders in the path. */
    params: Readonly<Record<Placeholder, string>>
    query: URLSearchParams
    /** This server's URL, with the host and port that the client used. */
    server: string
    client: { id: string; platform: string; userAgent: string }
    /** Sends an event to every client of the application that sent the request. */
    push: SendEvent
    /** Sends an event to the client that sent the request. */
    tell: SendEvent
    /** Sends an event to every client of the host and of all guests. */
    announce: SendEvent
}

type SendEvent = <Type extends keyof ServerEvents>(type: Type, payload: ServerEvents[Type]) => void

/** The part of a call that is also available for socket messages. */
export type MessageCall = Pick<Call, "state" | "client" | "push" | "tell" | "announce">

type PlaceholderOf<Path> = Path extends `${string}{${infer Name}}${infer Rest}` ? Name | PlaceholderOf<Rest> : never

/**
 * Handlers for a group's operations, which return the response's `data` or a `FileReply`. The second parameter is the
 * request's body; each handler declares its type.
 */
export type Operations<Group extends EndpointGroup> = {
    [Name in OperationName<Group>]?: (call: Call<PlaceholderOf<EndpointPath<Group, Name>>>, body: never) => unknown
}

/** A response that is sent unchanged, instead of as JSON with `data`. */
export class FileReply {
    constructor(
        readonly body: string | Uint8Array,
        readonly type = "application/octet-stream",
    ) {}
}
