import { type ComponentProps, type ReactNode, useEffect, useRef } from "react"
import type { CardMenuPoint } from "@/entry/cards/use-card-menu"
import { TovContextMenu } from "@/entry/media/tov-context-menu"
import { ContextMenuTrigger } from "@/ui/overlays/context-menu"

export interface CardMenuProps extends ComponentProps<typeof ContextMenuTrigger> {
    /** Another one opens the menu anew. */
    point: CardMenuPoint
    children: ReactNode
}

/** Opens where it was asked for on its card. */
export function CardMenu({ point, children, ...rest }: CardMenuProps) {
    const trigger = useRef<HTMLSpanElement>(null)
    useEffect(() => {
        // The library's menu has no other way to be told its place.
        const press = new window.MouseEvent("contextmenu", { ...point, bubbles: true, cancelable: true })
        trigger.current?.dispatchEvent(press)
    }, [point])
    return (
        <TovContextMenu content={children}>
            <ContextMenuTrigger {...rest} ref={trigger} hidden />
        </TovContextMenu>
    )
}
