type Listener<Payload> = (payload: Payload) => void

/** Calls its listeners in the order in which they came. Those that come or go during an event count from the next. */
export class VortaEventEmitter<Events extends object> {
    private readonly listeners = new Map<keyof Events, Set<Listener<never>>>()

    /** Returns what removes the listener. */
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
