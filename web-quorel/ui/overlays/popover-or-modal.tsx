import { type ReactElement, type ReactNode, useState } from "react"
import { useIsMobile } from "@/core/browser/window-width"
import { Modal } from "@/ui/overlays/modal"
import { useOpenState } from "@/ui/overlays/open-state"
import { Popover } from "@/ui/overlays/popover"

export interface PopoverOrModalProps {
    trigger?: ReactElement<{ id?: string }>
    open?: boolean
    onOpenChange?: (isOpen: boolean) => void
    /** The modal's title. The popover has none, because it's displayed next to its trigger. */
    title?: ReactNode
    popoverClass?: string
    modalClass?: string
    /** The content, or a function that returns the content for the given kind of panel. */
    children?: ReactNode | ((panel: "popover" | "modal") => ReactNode)
}

/**
 * Shows a popover, or a modal if the window is too narrow. If the window's width changes while the panel is open, its
 * kind stays the same, because remounting the content would discard the user's input.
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
