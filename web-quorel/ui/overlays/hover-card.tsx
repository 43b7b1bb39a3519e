import { cva } from "class-variance-authority"
import { HoverCard as HoverCardPrimitive } from "radix-ui"
import type { ComponentProps, ReactElement } from "react"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"
import { ENTER, FADE_AWAY, GROW_FROM_TRIGGER } from "@/ui/overlays/panel-motion"

export const HOVER_CARD_STYLES = defineStyles({
    root: cva([
        "UI-HoverCard__root surface-float relative z-overlay w-64 rounded-xl bg-paper p-4 text-sm outline-none fade-in-0",
        ENTER,
        GROW_FROM_TRIGGER,
        FADE_AWAY,
    ]),
})

export type HoverCardProps = ComponentProps<typeof HoverCardPrimitive.Content> &
    Pick<ComponentProps<typeof HoverCardPrimitive.Root>, "openDelay" | "closeDelay"> & {
        trigger: ReactElement
    }

/** Renders the card next to its trigger instead of in a portal, so ancestors of the trigger may clip it. */
export function HoverCard({
    trigger,
    openDelay = 1000,
    closeDelay = 0,
    sideOffset = 8,
    className,
    children,
    ...rest
}: HoverCardProps) {
    return (
        <HoverCardPrimitive.Root openDelay={openDelay} closeDelay={closeDelay}>
            <HoverCardPrimitive.Trigger asChild>{trigger}</HoverCardPrimitive.Trigger>
            <HoverCardPrimitive.Content
                sideOffset={sideOffset}
                collisionPadding={8}
                {...rest}
                className={cn(HOVER_CARD_STYLES.root(), className)}
            >
                {/* Fills the gap to the trigger, so that the card stays open while the pointer crosses it. */}
                <span aria-hidden="true" className="absolute -z-1" style={{ inset: -sideOffset }} />
                {children}
            </HoverCardPrimitive.Content>
        </HoverCardPrimitive.Root>
    )
}
