import { type ReactElement, type ReactNode, useState } from "react"
import { useIsMobile } from "@/core/browser/window-width"
import { Modal } from "@/ui/overlays/modal"
import { useOpenState } from "@/ui/overlays/open-state"
import { Popover } from "@/ui/overlays/popover"

export interface PopoverOrModalProps {
    /** The element itself opens the panel. */
    trigger?: ReactElement<{ id?: string }>
    open?: boolean
    onOpenChange?: (isOpen: boolean) => void
    /** Heads the modal. The popover stands beside its trigger and has no title of its own. */
    title?: ReactNode
    popoverClass?: string
    modalClass?: string
    /** A function is told which of the two it fills. */
    children?: ReactNode | ((panel: "popover" | "modal") => ReactNode)
}

/**
 * A popover at its trigger; in a window that is too narrow for one, a modal. An open panel stays what it is when the
 * window's width changes: the other one would begin anew, without what was typed.
 */
export function PopoverOrModal({
    open,
    onOpenChange,
    title,
    popoverClass,
    modalClass,
    children,
    ...rest
}: PopoverOrModalProps) {
    const [isOpen, changeOpen] = useOpenState({ open, onOpenChange })
    const fitting = useIsMobile().isMobile ? "modal" : "popover"
    const [panel, setPanel] = useState<"popover" | "modal">(fitting)
    if (!isOpen && panel !== fitting) setPanel(fitting)
    const content = typeof children === "function" ? children(panel) : children

    if (panel === "popover") {
        return (
            <Popover {...rest} open={isOpen} onOpenChange={changeOpen} className={popoverClass}>
                {content}
            </Popover>
        )
    }
    return (
        <Modal {...rest} open={isOpen} onOpenChange={changeOpen} title={title} contentClass={modalClass}>
            {content}
        </Modal>
    )
}
