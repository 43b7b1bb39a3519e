import { cva } from "class-variance-authority"
import { Popover as PopoverPrimitive } from "radix-ui"
import { type ComponentProps, type KeyboardEvent, type ReactElement, useId } from "react"
import { isEditableTarget } from "@/core/browser/editable-target"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"
import { returnFocus } from "@/ui/overlays/focus-return"
import { keepPanelOpen } from "@/ui/overlays/keep-panel-open"
import { ENTER, FADE_AWAY, GROW_FROM_TRIGGER } from "@/ui/overlays/panel-motion"
import { keepSubmitInside, PortalContainerContext, usePortalContainer } from "@/ui/overlays/portal-container"
import { useFixedAnchor } from "@/ui/overlays/use-fixed-anchor"

export const POPOVER_STYLES = defineStyles({
    root: cva([
        "UI-Popover__root surface-float z-overlay max-h-(--radix-popper-available-height) w-72 max-w-(--radix-popper-available-width) overflow-y-auto rounded-xl bg-paper p-4 text-base outline-none fade-in-50",
        ENTER,
        GROW_FROM_TRIGGER,
        FADE_AWAY,
    ]),
})

export type PopoverProps = Omit<ComponentProps<typeof PopoverPrimitive.Content>, "asChild"> &
    Pick<ComponentProps<typeof PopoverPrimitive.Root>, "open" | "defaultOpen" | "onOpenChange" | "modal"> & {
        trigger?: ReactElement<{ id?: string }>
        triggerProps?: Omit<ComponentProps<typeof PopoverPrimitive.Trigger>, "asChild" | "children">
        portalContainer?: HTMLElement | null
        /** Whether the panel stays where it opened, even if its trigger moves or grows. */
        staysInPlace?: boolean
    }

export function Popover({
    trigger,
    triggerProps,
    open,
    defaultOpen,
    onOpenChange,
    modal = true,
    portalContainer,
    staysInPlace = false,
    className,
    children,
    ...rest
}: PopoverProps) {
    const container = usePortalContainer(portalContainer)
    const ownTriggerId = useId()
    const triggerId = trigger?.props.id ?? ownTriggerId
    const { anchor, measureAgain } = useFixedAnchor(triggerId)
    const change = (opens: boolean) => {
        if (opens) measureAgain()
        onOpenChange?.(opens)
    }
    return (
        <PopoverPrimitive.Root open={open} defaultOpen={defaultOpen} onOpenChange={change} modal={modal}>
            {staysInPlace && <PopoverPrimitive.Anchor virtualRef={anchor} />}
            {trigger && (
                <PopoverPrimitive.Trigger id={triggerId} onKeyDown={enterPanel} {...triggerProps} asChild>
                    {trigger}
                </PopoverPrimitive.Trigger>
            )}
            <PopoverPrimitive.Portal container={container}>
                <PopoverPrimitive.Content
                    aria-labelledby={rest["aria-label"] ? undefined : triggerId}
                    sideOffset={8}
                    collisionPadding={8}
                    onOpenAutoFocus={(event) => event.preventDefault()}
                    onCloseAutoFocus={(event) => {
                        // Radix doesn't return the focus to a trigger that is disabled during a request.
                        const opener = document.getElementById(triggerId)
                        if (opener?.matches(":disabled") && returnFocus(opener)) event.preventDefault()
                    }}
                    onPointerDownOutside={keepPanelOpen}
                    onSubmit={keepSubmitInside}
                    {...rest}
                    className={cn(POPOVER_STYLES.root(), className)}
                >
                    <PortalContainerContext value={container}>{children}</PortalContainerContext>
                </PopoverPrimitive.Content>
            </PopoverPrimitive.Portal>
        </PopoverPrimitive.Root>
    )
}

/**
 * Moves the focus from the trigger into the panel on Tab. The panel is rendered in a portal, so Tab alone would skip
 * it.
 */
export function enterPanel(event: KeyboardEvent<HTMLElement>): void {
    if (event.key !== "Tab" || event.shiftKey || isEditableTarget(event.target)) return
    // The browser's own handling of Tab then moves the focus from the panel to its first control.
    document.getElementById(event.currentTarget.getAttribute("aria-controls") ?? "")?.focus()
}
