import type { IncomingMessage } from "node:http"
import { readGuestName } from "./client-origins"
import { ServerState } from "./server-state"

/**
 * Additional applications that use this server. Each guest has its own state and appears as a friend of the first
 * application, the host.
 */
export class Guests {
    private readonly states = new Map<string, ServerState>()

    constructor(private readonly host: ServerState) {}

    /** Returns the guest's state if a guest application sent the request, and otherwise the host's state. */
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
