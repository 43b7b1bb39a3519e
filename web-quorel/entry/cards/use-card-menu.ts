import {
    type MouseEvent,
    type PointerEvent,
    type SyntheticEvent,
    startTransition,
    useEffect,
    useRef,
    useState,
} from "react"

/** Duration of a long press in ms, the same as for other context menus. */
const LONG_PRESS = 700

export type CardMenuPoint = Pick<MouseEventInit, "clientX" | "clientY">

/**
 * Detects right clicks, the menu key and long presses on a card, and returns where to open its menu. This is cheaper
 * than a context menu trigger around each card of a long list.
 */
export function useCardMenu() {
    const [point, setPoint] = useState<CardMenuPoint>()
    const longPress = useRef<ReturnType<typeof setTimeout>>(undefined)
    const endPress = () => clearTimeout(longPress.current)
    useEffect(() => () => clearTimeout(longPress.current), [])

    function open({ clientX, clientY }: CardMenuPoint) {
        endPress()
        // Use a transition, so that the card stays visible while the menu's code loads for the first time.
        startTransition(() => setPoint({ clientX, clientY }))
    }

    return {
        point,
        cardProps: {
            onContextMenu: (event: MouseEvent<HTMLElement>) => {
                if (event.isDefaultPrevented() || !isOnCard(event)) return
                event.preventDefault()
                open(event)
            },
            // iOS sends no `contextmenu` event, so detect long presses.
            onPointerDown: (event: PointerEvent<HTMLElement>) => {
                endPress()
                if (event.pointerType === "touch" && isOnCard(event)) {
                    longPress.current = setTimeout(() => open(event), LONG_PRESS)
                }
            },
            onPointerMove: endPress,
            onPointerUp: endPress,
            onPointerCancel: endPress,
        },
    }
}

/**
 * True if the event's target is inside the card. React also bubbles events from the card's dialogs and menus, which are
 * elsewhere in the DOM.
 */
export function isOnCard({ currentTarget, target }: SyntheticEvent): boolean {
    return currentTarget.contains(target as Node)
}
