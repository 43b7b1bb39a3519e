import { useLayoutEffect, useState } from "react"
import { cn } from "@/ui/foundation/class-names"
import { CLOSED_TO_PLUGINS, suspendOutsideStyles } from "@/ui/overlays/closed-to-plugins"
import { Modal, type ModalProps } from "@/ui/overlays/modal"

/** Asks for what plugins may do. It lies above all that they draw, and they can't change what it says. */
export function ConsentModal({ overlayClass, children, ...modal }: Omit<ModalProps, "portalContainer">) {
    const [container] = useState(createContainer)
    return (
        <Modal
            {...modal}
            portalContainer={container}
            // The buttons of the window now lie below it.
            overlayClass={cn("pointer-events-none!", overlayClass)}
        >
            <AboveThePage container={container} />
            {children}
        </Modal>
    )
}

function createContainer(): HTMLElement {
    const container = document.createElement("div")
    container.popover = "manual"
    container.setAttribute(CLOSED_TO_PLUGINS, "")
    container.className = "size-0 overflow-visible border-0 p-0 text-foreground"
    return container
}

/** Lasts as long as the panel, its closing animation included. */
function AboveThePage({ container }: { container: HTMLElement }) {
    useLayoutEffect(() => {
        // First of all: what is laid out with a plugin's styles would glide back from them.
        const restoreStyles = suspendOutsideStyles()
        document.body.append(container)
        container.showPopover()
        leaveFullscreen()
        document.addEventListener("fullscreenchange", leaveFullscreen)
        return () => {
            document.removeEventListener("fullscreenchange", leaveFullscreen)
            restoreStyles()
            container.remove()
        }
    }, [container])
    return null
}

/** What fills the screen can lie above the question, and takes all clicks. */
function leaveFullscreen(): void {
    if (document.fullscreenElement) void document.exitFullscreen()
}
