import type { IncomingMessage, ServerResponse } from "node:http"
import { setTimeout as pause } from "node:timers/promises"
import type { Announcement } from "@/core/records/announcement"
import type { ServerMessage } from "@/core/socket/socket-events"
import type { EventSockets } from "./event-sockets"
import { announcements } from "./operations/announcements"
import { statusChanges } from "./operations/status"
import { RequestFailure } from "./request-failure"
import type { ServerState } from "./server-state"

/** A fault for requests with this method and path: a delay, a response that replaces the server's own, or both. */
interface Fault {
    method: string
    path: string
    delay?: number
    status?: number
    body?: unknown
    /** Number of requests that the fault affects. Undefined for all. */
    times?: number
    /** If true, also aborts matching requests that are in progress when the fault is added. */
    cut?: boolean
}

export const CONTROL_PATH = "/stand-in/"

const MAX_REQUESTS = 10_000

/** Lets tests inspect the requests and messages of clients, and control the server's behavior. */
export class Control {
    private readonly requests: object[] = []
    private faults: Fault[] = []
    private readonly underWay = new Map<ServerResponse, { method: string; path: string }>()

    constructor(
        private readonly state: ServerState,
        private readonly sockets: EventSockets,
    ) {}

    answer(method: string, path: string, body: unknown) {
        switch (`${method} ${path.replace(CONTROL_PATH, "")}`) {
            case "PATCH status":
                return Object.assign(this.state.get(statusChanges), body)
            case "PUT announcements":
                this.state.get(announcements).served = body as Announcement[]
                this.sockets.push({ type: "check-for-announcements", payload: null })
                return body
            case "POST events":
                this.sockets.push(body as ServerMessage)
                return body
            case "DELETE events":
                this.sockets.endConnections()
                return null
            case "GET faults":
                return this.faults
            case "POST faults":
                this.addFault(body as Fault)
                return this.faults
            case "DELETE faults":
                this.faults = []
                return this.faults
            case "GET requests":
                return this.requests
            case "GET messages":
                return this.sockets.messages
            default:
                throw new RequestFailure(404, `There is no ${method} ${path}`)
        }
    }

    record({ method, headers }: IncomingMessage, { pathname, searchParams }: URL, body?: unknown) {
        this.requests.push({ method, path: pathname, query: Object.fromEntries(searchParams), headers, body })
        if (this.requests.length > MAX_REQUESTS) this.requests.shift()
    }

    /** Tracks a response until it has been sent, so that a fault can abort it. */
    follow(response: ServerResponse, method: string, path: string) {
        this.underWay.set(response, { method, path })
        response.once("close", () => this.underWay.delete(response))
    }

    /** Applies the matching fault, if any. Throws if the fault replaces the response. */
    async applyFault(method: string, path: string) {
        const fault = this.faults.find((each) => each.method === method && each.path === path)
        if (!fault) return
        if (fault.times && --fault.times === 0) this.faults = this.faults.filter((each) => each !== fault)
        if (fault.delay) await pause(fault.delay)
        const { status, body } = fault
        if (status || body)
            throw new RequestFailure(status ?? 200, "A configured fault has replaced the response", body)
    }

    private addFault(fault: Fault) {
        this.faults.push(fault)
        if (!fault.cut) return
        for (const [response, request] of this.underWay) {
            if (request.method === fault.method && request.path === fault.path) response.destroy()
        }
    }
}
