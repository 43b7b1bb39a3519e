/** Base class for objects that dispatch events with typed names and details. */
export class TypedEventTarget<Details extends object> {
    private readonly events = new EventTarget()

    addEventListener<Type extends keyof Details & string>(
        type: Type,
        listener: (event: CustomEvent<Details[Type]>) => void,
        options?: AddEventListenerOptions,
    ): void {
        this.events.addEventListener(type, listener as EventListener, options)
    }

    removeEventListener<Type extends keyof Details & string>(
        type: Type,
        listener: (event: CustomEvent<Details[Type]>) => void,
    ): void {
        this.events.removeEventListener(type, listener as EventListener)
    }

    /** Dispatches an event. */
    protected announce<Type extends keyof Details & string>(
        type: Type,
        ...[detail]: Details[Type] extends undefined ? [] : [detail: Details[Type]]
    ): void {
        this.events.dispatchEvent(new CustomEvent(type, { detail }))
    }
}
