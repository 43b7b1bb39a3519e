import type { EndpointGroup, EndpointPath, OperationName } from "@/core/api/endpoints"
import type { ServerEvents } from "@/core/socket/socket-events"
import type { ServerState } from "./server-state"

/** A request for one operation. */
export interface Call<Placeholder extends string = string> {
    state: ServerState
    method: string
    /** The values in the path. */
    params: Readonly<Record<Placeholder, string>>
    query: URLSearchParams
    /** This server's address, as the client has written it. */
    server: string
    client: { id: string; platform: string; userAgent: string }
    /** Sends an event to every client of this server. */
    push: SendEvent
    /** Sends one to the client that asks. */
    tell: SendEvent
    /** Sends one to every client of all that Covena links. */
    announce: SendEvent
}

type SendEvent = <Type extends keyof ServerEvents>(type: Type, payload: ServerEvents[Type]) => void

/** A message on a socket brings less along than a request. */
export type MessageCall = Pick<Call, "state" | "client" | "push" | "tell" | "announce">

type PlaceholderOf<Path> = Path extends `${string}{${infer Name}}${infer Rest}` ? Name | PlaceholderOf<Rest> : never

/**
 * What a group's operations answer with: the reply's `data`. The second parameter is the request's body, of the type
 * that the operation gives it.
 */
export type Operations<Group extends EndpointGroup> = {
    [Name in OperationName<Group>]?: (call: Call<PlaceholderOf<EndpointPath<Group, Name>>>, body: never) => unknown
}

/** Goes out as it is, in place of JSON with the reply's `data`. */
export class FileReply {
    constructor(
        readonly body: string | Uint8Array,
        readonly type = "application/octet-stream",
    ) {}
}
