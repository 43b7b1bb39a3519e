import { cva } from "class-variance-authority"
import { Dialog } from "radix-ui"
import type { ComponentProps, ReactElement } from "react"
import { cn } from "@/ui/foundation/class-names"
import { defineStyles } from "@/ui/foundation/part-styles"
import { DIALOG_PANEL_LOOK, DialogPanel, type DialogPanelProps } from "@/ui/overlays/dialog-panel"
import { ENTER, FADE_AWAY } from "@/ui/overlays/panel-motion"
import { usePortalContainer } from "@/ui/overlays/portal-container"

export const MODAL_STYLES = defineStyles({
    overlay: cva(["UI-Modal__overlay transition-none duration-200", DIALOG_PANEL_LOOK.overlay]),
    content: cva([
        "UI-Modal__content surface-float pointer-events-auto relative z-overlay grid w-full max-w-lg grid-cols-1 gap-4 p-6 outline-none fade-in-0 zoom-in-95 zoom-out-95 transition-none duration-200 ease-settle sm:rounded-2xl",
        ENTER,
        FADE_AWAY,
    ]),
    close: cva(["UI-Modal__close", DIALOG_PANEL_LOOK.close]),
    header: cva(["UI-Modal__header", DIALOG_PANEL_LOOK.header]),
    footer: cva(["UI-Modal__footer", DIALOG_PANEL_LOOK.footer]),
    title: cva(["UI-Modal__title", DIALOG_PANEL_LOOK.title]),
    description: cva(["UI-Modal__description", DIALOG_PANEL_LOOK.description]),
})

export type ModalProps = DialogPanelProps &
    Omit<ComponentProps<typeof Dialog.Root>, "children"> & {
        trigger?: ReactElement
        allowOutsideInteraction?: boolean
        portalContainer?: HTMLElement | null
        overlayClass?: string
        contentClass?: string
    }

export function Modal({
    open,
    defaultOpen,
    onOpenChange,
    allowOutsideInteraction = false,
    modal = !allowOutsideInteraction,
    trigger,
    portalContainer,
    overlayClass,
    contentClass,
    ...panel
}: ModalProps) {
    const container = usePortalContainer(portalContainer)
    return (
        <Dialog.Root open={open} defaultOpen={defaultOpen} onOpenChange={onOpenChange} modal={modal}>
            {trigger && <Dialog.Trigger asChild>{trigger}</Dialog.Trigger>}
            <Dialog.Portal container={container}>
                <ModalOverlay modal={modal} className={overlayClass}>
                    {/* The grid row grows with the panel, so that users can scroll to the top of a tall panel. */}
                    <div className="mt-(--title-bar-height) grid h-[calc(100%-var(--title-bar-height))] w-full grid-rows-[minmax(max-content,1fr)] place-items-center overflow-y-auto md:p-8">
                        <DialogPanel
                            {...panel}
                            fallbackName="Dialog"
                            styles={MODAL_STYLES}
                            container={container}
                            className={cn(MODAL_STYLES.content(), contentClass)}
                        />
                    </div>
                </ModalOverlay>
            </Dialog.Portal>
        </Dialog.Root>
    )
}

/**
 * Radix renders no overlay for non-modal dialogs, but the panel needs one for its layout. `rest` contains a `ref` from
 * the portal, which uses it to wait for the closing animation.
 */
function ModalOverlay({ modal, className, ...rest }: ComponentProps<"div"> & { modal: boolean }) {
    if (modal) return <Dialog.Overlay {...rest} className={cn(MODAL_STYLES.overlay(), className)} />
    return (
        <div
            {...rest}
            className={cn(
                MODAL_STYLES.overlay(),
                "pointer-events-none bg-transparent motion-safe:has-[>*>[data-state=closed]]:animate-out",
                className,
            )}
        />
    )
}
