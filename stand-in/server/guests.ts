import type { IncomingMessage } from "node:http"
import { readGuestName } from "./client-origins"
import { ServerState } from "./server-state"

/** Additional applications that use this server. Each guest has its own state and appears as a friend of the host. */
export class Guests {
    private readonly states = new Map<string, ServerState>()

    constructor(private readonly host: ServerState) {}

    /** Returns the state for the application that sent the request: a guest's own, or else the host's. */
    stateFor(request: IncomingMessage): ServerState {
        const name = readGuestName(request)
        if (!name) return this.host
        const known = this.states.get(name)
        if (known) return known
        const guest = new ServerState(this.host.options, this.states.size + 1, this.host)
        this.states.set(name, guest)
        return guest
    }
}
