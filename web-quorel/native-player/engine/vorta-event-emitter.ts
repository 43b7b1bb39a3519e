type Listener<Payload> = (payload: Payload) => void

/** Calls listeners in the order they were added. Adding or removing one during an event affects only later events. */
export class VortaEventEmitter<Events extends object> {
    private readonly listeners = new Map<keyof Events, Set<Listener<never>>>()

    /** Returns a function that removes the listener. */
    on<Name extends keyof Events>(name: Name, listener: Listener<Events[Name]>): () => void {
        const listeners = this.listeners.get(name) ?? new Set()
        this.listeners.set(name, listeners.add(listener as Listener<never>))
        return () => this.off(name, listener)
    }

    off<Name extends keyof Events>(name: Name, listener: Listener<Events[Name]>): void {
        this.listeners.get(name)?.delete(listener as Listener<never>)
    }

    emit<Name extends keyof Events>(name: Name, payload: Events[Name]): void {
        for (const listener of [...(this.listeners.get(name) ?? [])]) (listener as Listener<Events[Name]>)(payload)
    }

    clear(): void {
        this.listeners.clear()
    }
}
