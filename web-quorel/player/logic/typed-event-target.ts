/** Announces changes as events that are known by name, each with its detail. To be extended. */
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

    /** Events without a detail have the type `undefined`. */
    protected announce<Type extends keyof Details & string>(
        type: Type,
        ...[detail]: Details[Type] extends undefined ? [] : [detail: Details[Type]]
    ): void {
        this.events.dispatchEvent(new CustomEvent(type, { detail }))
    }
}
