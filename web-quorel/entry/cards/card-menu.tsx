import { type ComponentProps, type ReactNode, useEffect, useRef } from "react"
import type { CardMenuPoint } from "@/entry/cards/use-card-menu"
import { TovContextMenu } from "@/entry/media/tov-context-menu"
import { ContextMenuTrigger } from "@/ui/overlays/context-menu"

export interface CardMenuProps extends ComponentProps<typeof ContextMenuTrigger> {
    /** The menu's position in the window. Passing a new object opens the menu again, even at the same coordinates. */
    point: CardMenuPoint
    children: ReactNode
}

/** A context menu that opens at the given point as soon as it is mounted. */
export function CardMenu({ point, children, ...rest }: CardMenuProps) {
    const trigger = useRef<HTMLSpanElement>(null)
    useEffect(() => {
        // Simulate a right click, because the context menu library has no other way to open a menu at a given point.
        const press = new window.MouseEvent("contextmenu", { ...point, bubbles: true, cancelable: true })
        trigger.current?.dispatchEvent(press)
    }, [point])
    return (
        <TovContextMenu content={children}>
            <ContextMenuTrigger {...rest} ref={trigger} hidden />
        </TovContextMenu>
    )
}
