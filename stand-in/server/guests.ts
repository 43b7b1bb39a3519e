import type { IncomingMessage } from "node:http"
import { readGuestName } from "./client-origins"
import { ServerState } from "./server-state"

/** Second applications on this server. Each finds a server of its own here, a friend of the first one's. */
export class Guests {
    private readonly states = new Map<string, ServerState>()

    constructor(private readonly host: ServerState) {}

    /** What the application that asks has to do with: the host's, unless it is a guest. */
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
