import { Dialog, VisuallyHidden } from "radix-ui"
import type { ComponentProps, CSSProperties, ReactElement, ReactNode } from "react"
import { CloseButton } from "@/ui/feedback/button"
import { cn } from "@/ui/foundation/class-names"
import { useFocusReturn } from "@/ui/overlays/focus-return"
import { keepPanelOpen } from "@/ui/overlays/keep-panel-open"
import { ENTER, FADE_AWAY } from "@/ui/overlays/panel-motion"
import { keepSubmitInside, PortalContainerContext } from "@/ui/overlays/portal-container"
import { useBackAsEscape } from "@/ui/overlays/use-back-as-escape"

type PrimitiveProps = ComponentProps<typeof Dialog.Content>

/** Props that dialogs and drawers share. The panel's element also gets any `data-…` attributes. */
export interface DialogPanelProps
    extends Pick<
        PrimitiveProps,
        | "ref"
        | "onOpenAutoFocus"
        | "onCloseAutoFocus"
        | "onEscapeKeyDown"
        | "onPointerDownCapture"
        | "onInteractOutside"
    > {
    title?: ReactNode
    description?: ReactNode
    footer?: ReactNode
    children?: ReactNode
    closeButton?: ReactElement
    hideCloseButton?: boolean
    headerClass?: string
    titleClass?: string
    descriptionClass?: string
    footerClass?: string
    closeClass?: string
}

interface PanelVariantProps {
    /** The accessible name of a panel without a title. */
    fallbackName: string
    styles: Record<Exclude<keyof typeof DIALOG_PANEL_LOOK, "overlay">, () => string>
    /** The element in which this panel and the panels opened inside it are rendered. */
    container?: HTMLElement | null
    className: string
    style?: CSSProperties
}

/** Classes that dialogs and drawers share. Each also has class names of its own, such as "UI-Modal__header". */
export const DIALOG_PANEL_LOOK = {
    // Lets clicks through to the page while the overlay fades out.
    overlay: [
        "fixed inset-0 z-overlay bg-black/80 fade-in-0 data-[state=closed]:pointer-events-none!",
        ENTER,
        FADE_AWAY,
    ],
    header: "flex flex-col gap-1 px-8 text-center sm:pl-0 sm:text-left",
    title: "font-semibold text-lg leading-6 tracking-[-0.01em]",
    description: "text-muted text-sm",
    footer: "flex flex-col-reverse gap-2 sm:flex-row sm:justify-end",
    close: "absolute top-4 right-4 mt-0",
}

export function DialogPanel({
    fallbackName,
    styles,
    container,
    title,
    description,
    footer,
    children,
    closeButton = <CloseButton />,
    hideCloseButton = false,
    headerClass,
    titleClass,
    descriptionClass,
    footerClass,
    closeClass,
    onCloseAutoFocus,
    ...rest
}: DialogPanelProps & PanelVariantProps) {
    useBackAsEscape()
    const focusReturn = useFocusReturn(onCloseAutoFocus)
    const hiddenName = <VisuallyHidden.Root>{fallbackName}</VisuallyHidden.Root>
    return (
        <Dialog.Content onPointerDownOutside={keepPanelOpen} onSubmit={keepSubmitInside} {...focusReturn} {...rest}>
            <PortalContainerContext value={container}>
                {title || description ? (
                    <div className={cn(styles.header(), headerClass)}>
                        <Dialog.Title className={cn(styles.title(), titleClass)}>{title || hiddenName}</Dialog.Title>
                        {description && (
                            <Dialog.Description asChild className={cn(styles.description(), descriptionClass)}>
                                <div>{description}</div>
                            </Dialog.Description>
                        )}
                    </div>
                ) : (
                    <Dialog.Title asChild>{hiddenName}</Dialog.Title>
                )}
                {children}
                {footer && <div className={cn(styles.footer(), footerClass)}>{footer}</div>}
                {/* The close button is last in the Tab order, although it's displayed at the top. */}
                {!hideCloseButton && (
                    <Dialog.Close asChild className={cn(styles.close(), closeClass)}>
                        {closeButton}
                    </Dialog.Close>
                )}
            </PortalContainerContext>
        </Dialog.Content>
    )
}
