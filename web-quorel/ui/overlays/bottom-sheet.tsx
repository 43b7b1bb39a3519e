import { Dialog, VisuallyHidden } from "radix-ui"
import type { ComponentProps, ReactNode } from "react"
import { Drawer as Sheet } from "vaul"
import { useThemeSettings } from "@/core/state/theme-settings"
import { cn } from "@/ui/foundation/class-names"
import { useFocusReturn } from "@/ui/overlays/focus-return"
import { keepPanelOpen } from "@/ui/overlays/keep-panel-open"
import { useOpenState } from "@/ui/overlays/open-state"
import { keepSubmitInside, PortalContainerContext, usePortalContainer } from "@/ui/overlays/portal-container"
import { useBackAsEscape } from "@/ui/overlays/use-back-as-escape"

export type BottomSheetProps = ComponentProps<typeof Sheet.Root>

/** A panel that slides up from the bottom edge and closes when dragged down. Its child is a `BottomSheetContent`. */
export function BottomSheet({
    open,
    defaultOpen,
    onOpenChange,
    modal = true,
    shouldScaleBackground = true,
    container,
    children,
    ...rest
}: BottomSheetProps) {
    const [isOpen, changeOpen] = useOpenState({ open, defaultOpen, onOpenChange })
    const sheetContainer = usePortalContainer(container)
    return (
        <Sheet.Root
            // Keep inputs above the keyboard of a touch device. On other devices, the sheet would keep its reduced
            // height after the window was made smaller and larger again.
            repositionInputs={matchMedia("(pointer: coarse)").matches}
            {...rest}
            open={isOpen}
            onOpenChange={changeOpen}
            modal={modal}
            shouldScaleBackground={shouldScaleBackground}
            container={sheetContainer}
        >
            <PortalContainerContext value={sheetContainer}>
                {modal ? (
                    children
                ) : (
                    // Replaces vaul's own dialog, which is always modal and would make the page unusable.
                    <Dialog.Root open={isOpen} onOpenChange={changeOpen} modal={false}>
                        {children}
                    </Dialog.Root>
                )}
            </PortalContainerContext>
        </Sheet.Root>
    )
}

export type BottomSheetContentProps = Omit<ComponentProps<typeof Sheet.Content>, "title"> & {
    title?: ReactNode
    /** The accessible name of a panel without a title. */
    fallbackName?: string
    overlayClass?: string
}

export function BottomSheetContent({ overlayClass, ...panel }: BottomSheetContentProps) {
    const { enableBlurringEffects } = useThemeSettings()
    return (
        <Sheet.Portal>
            <Sheet.Overlay
                className={cn(
                    "fixed inset-0 z-overlay motion-reduce:animate-none!",
                    enableBlurringEffects ? "bg-gray-950/70 backdrop-blur-sm" : "bg-black/80",
                    overlayClass,
                )}
            />
            <SheetPanel {...panel} />
        </Sheet.Portal>
    )
}

type SheetPanelProps = Omit<BottomSheetContentProps, "overlayClass">

function SheetPanel({
    title,
    fallbackName = "Drawer",
    className,
    children,
    onCloseAutoFocus,
    ...rest
}: SheetPanelProps) {
    useBackAsEscape()
    return (
        <Sheet.Content
            onPointerDownOutside={keepPanelOpen}
            onSubmit={keepSubmitInside}
            onOpenAutoFocus={focusPanel}
            {...useFocusReturn(onCloseAutoFocus)}
            {...rest}
            className={cn(
                "fixed inset-x-0 bottom-0 z-overlay flex max-h-[min(96dvh,100dvh-var(--title-bar-height))] select-none flex-col rounded-t-2xl border border-b-0 bg-background outline-none motion-reduce:animate-none!",
                className,
            )}
        >
            {title ? (
                <Sheet.Title className="px-6 pt-6 font-semibold text-xl">{title}</Sheet.Title>
            ) : (
                <VisuallyHidden.Root asChild>
                    <Sheet.Title>{fallbackName}</Sheet.Title>
                </VisuallyHidden.Root>
            )}
            {children}
        </Sheet.Content>
    )
}

/**
 * Focuses the sheet itself. vaul would leave the focus on the page behind, and focusing an input in the sheet would
 * open a phone's keyboard.
 */
function focusPanel(event: Event): void {
    event.preventDefault()
    if (event.currentTarget instanceof HTMLElement) event.currentTarget.focus()
}
