import {
    type MouseEvent,
    type PointerEvent,
    type SyntheticEvent,
    startTransition,
    useEffect,
    useRef,
    useState,
} from "react"

/** As long as on other menus' triggers. */
const LONG_PRESS = 700

export type CardMenuPoint = Pick<MouseEventInit, "clientX" | "clientY">

/**
 * Says where on a card its menu is asked for: by a secondary click, the menu key or a finger that stays. A list of
 * hundreds of cards would pay for a menu's own trigger around each.
 */
export function useCardMenu() {
    const [point, setPoint] = useState<CardMenuPoint>()
    const longPress = useRef<ReturnType<typeof setTimeout>>(undefined)
    const endPress = () => clearTimeout(longPress.current)
    useEffect(() => () => clearTimeout(longPress.current), [])

    function open({ clientX, clientY }: CardMenuPoint) {
        endPress()
        // The first menu opens when its code has come.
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
            // iPhones tell of no context menu.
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

/** Dialogs and menus that the card has opened lie elsewhere on the page, but their events come by here. */
export function isOnCard({ currentTarget, target }: SyntheticEvent): boolean {
    return currentTarget.contains(target as Node)
}
