import { cva } from "class-variance-authority"
import { Tooltip as TooltipPrimitive } from "radix-ui"
import { type ComponentProps, type FocusEvent, memo, type ReactElement } from "react"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"
import { usePortalContainer } from "@/ui/overlays/portal-container"

export const TOOLTIP_STYLES = defineStyles({
    root: cva(
        "UI-Tooltip__root wrap-anywhere z-overlay max-w-[min(24rem,var(--radix-popper-available-width))] overflow-hidden rounded-md border bg-gray-700 px-2.5 py-1.5 text-sm text-white shadow-float fade-in-50 motion-safe:animate-in data-[side=bottom]:slide-in-from-top-1 data-[side=left]:slide-in-from-right-1 data-[side=right]:slide-in-from-left-1 data-[side=top]:slide-in-from-bottom-1",
    ),
})

export type TooltipContentProps = ComponentProps<typeof TooltipPrimitive.Content> & { container?: HTMLElement | null }

export const TooltipContent = memo(function TooltipContent({
    container,
    className,
    children,
    ...rest
}: TooltipContentProps) {
    return (
        <TooltipPrimitive.Portal container={usePortalContainer(container)}>
            <TooltipPrimitive.Content {...rest} className={cn(TOOLTIP_STYLES.root(), className)}>
                {children}
            </TooltipPrimitive.Content>
        </TooltipPrimitive.Portal>
    )
})

export type TooltipProps = Omit<TooltipContentProps, "container"> &
    Pick<
        ComponentProps<typeof TooltipPrimitive.Root>,
        "open" | "defaultOpen" | "onOpenChange" | "delayDuration" | "disableHoverableContent"
    > & {
        trigger: ReactElement
        portalContainer?: HTMLElement | null
    }

export const Tooltip = memo(function Tooltip({
    trigger,
    open,
    defaultOpen,
    onOpenChange,
    delayDuration = 50,
    disableHoverableContent,
    portalContainer,
    ...rest
}: TooltipProps) {
    return (
        <TooltipPrimitive.Provider delayDuration={delayDuration}>
            <TooltipPrimitive.Root
                open={open}
                defaultOpen={defaultOpen}
                onOpenChange={onOpenChange}
                delayDuration={delayDuration}
                disableHoverableContent={disableHoverableContent}
            >
                <TooltipPrimitive.Trigger asChild onFocus={ignorePointerFocus}>
                    {trigger}
                </TooltipPrimitive.Trigger>
                <TooltipContent {...rest} container={portalContainer} />
            </TooltipPrimitive.Root>
        </TooltipPrimitive.Provider>
    )
})

/**
 * Prevents the tooltip from opening if its trigger gets the focus without the keyboard, for example from a dialog that
 * the user has closed with the mouse.
 */
function ignorePointerFocus(event: FocusEvent<HTMLElement>): void {
    if (!event.target.matches(":focus-visible")) event.preventDefault()
}
