import type { ReactElement, ReactNode } from "react"
import { useIsMobile } from "@/core/browser/window-width"
import { Modal } from "@/ui/overlays/modal"
import { Popover } from "@/ui/overlays/popover"

export interface PopoverOrModalProps {
    /** The element itself opens the panel. */
    trigger?: ReactElement<{ id?: string }>
    open?: boolean
    onOpenChange?: (isOpen: boolean) => void
    /** Also a modal where there is room for a popover. */
    forceModal?: boolean
    /** Heads the modal. The popover stands beside its trigger and has no title of its own. */
    title?: ReactNode
    popoverClass?: string
    modalClass?: string
    /** A function is told which of the two it fills. */
    children?: ReactNode | ((panel: "popover" | "modal") => ReactNode)
}

/** A popover at its trigger; in a window that is too narrow for one, a modal. */
export function PopoverOrModal({
    forceModal = false,
    title,
    popoverClass,
    modalClass,
    children,
    ...rest
}: PopoverOrModalProps) {
    const { isMobile } = useIsMobile()
    const panel = isMobile || forceModal ? "modal" : "popover"
    const content = typeof children === "function" ? children(panel) : children

    if (panel === "popover") {
        return (
            <Popover {...rest} className={popoverClass}>
                {content}
            </Popover>
        )
    }
    return (
        <Modal {...rest} title={title} contentClass={modalClass}>
            {content}
        </Modal>
    )
}
