/** An event target whose events are known: their names, each with its detail. */
export interface TypedEventTarget<Details extends object> {
    addEventListener<Type extends keyof Details & string>(
        type: Type,
        listener: (event: CustomEvent<Details[Type]>) => void,
        options?: AddEventListenerOptions,
    ): void
    removeEventListener<Type extends keyof Details & string>(
        type: Type,
        listener: (event: CustomEvent<Details[Type]>) => void,
    ): void
    dispatchEvent(event: Event): boolean
}

/** To be extended: `class Engine extends TypedEventTarget<EngineEvents>`. */
export const TypedEventTarget = EventTarget as new <Details extends object>() => TypedEventTarget<Details>

/** Events without a detail have the type `undefined`. */
export function announce<Details extends object, Type extends keyof Details & string>(
    target: TypedEventTarget<Details>,
    type: Type,
    ...[detail]: Details[Type] extends undefined ? [] : [detail: Details[Type]]
): void {
    target.dispatchEvent(new CustomEvent(type, { detail }))
}
