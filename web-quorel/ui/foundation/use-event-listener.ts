/*
 * Attaches a DOM listener that looks up its handler in a ref at each event, so a new handler on
 * every render doesn't attach it again.
 */
import { type RefObject, useEffect, useRef } from "react"
import { useIsomorphicLayoutEffect } from "@/ui/foundation/use-isomorphic-layout-effect"

type EventsOf<Target> = Target extends HTMLElement ? HTMLElementEventMap : WindowEventMap

/** Listens for an event on the referenced element, or on the window if there is none. */
export function useEventListener<Target extends HTMLElement | Window, Name extends keyof EventsOf<Target> & string>(
    name: Name,
    handler: (event: EventsOf<Target>[Name]) => void,
    element?: RefObject<Target | null>,
    options?: boolean | AddEventListenerOptions,
): void {
    const latestHandler = useRef(handler)

    useIsomorphicLayoutEffect(() => {
        latestHandler.current = handler
    }, [handler])

    useEffect(() => {
        // The ref is read only when the effect runs, so filling it later doesn't by itself move
        // the listener.
        const target: EventTarget = element?.current ?? window
        const listener = (event: Event) => latestHandler.current(event as EventsOf<Target>[Name])
        // An `options` object created during rendering makes the effect run again after each
        // render.
        target.addEventListener(name, listener, options)
        return () => target.removeEventListener(name, listener, options)
    }, [name, element, options])
}
