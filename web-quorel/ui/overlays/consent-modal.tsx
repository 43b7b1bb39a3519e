import { useLayoutEffect, useRef, useState } from "react"
import { CLOSED_TO_PLUGINS } from "@/core/browser/closed-elements"
import { Button, type ButtonProps } from "@/ui/feedback/button"
import { cn } from "@/ui/foundation/class-names"
import { useHasPainted } from "@/ui/foundation/use-has-painted"
import { suspendPluginStyles } from "@/ui/overlays/closed-to-plugins"
import { Modal, type ModalProps } from "@/ui/overlays/modal"

/**
 * A dialog that asks for the user's consent, for example to a plugin's permissions. It's above everything that plugins
 * render, and plugins can't change it.
 */
export function ConsentModal({ overlayClass, children, ...modal }: Omit<ModalProps, "portalContainer">) {
    const [container] = useState(createContainer)
    return (
        <Modal
            {...modal}
            portalContainer={container}
            // The overlay covers the window's buttons, so it must let clicks through. Its content starts below these
            // buttons.
            overlayClass={cn("pointer-events-none! data-[state=open]:*:pointer-events-auto", overlayClass)}
        >
            <AboveThePage container={container} />
            {children}
        </Modal>
    )
}

/** Time in ms that must pass without a click before a click counts as an answer. */
const SECOND_THOUGHT = 1000

/**
 * A button for an answer in a `ConsentModal`. It handles a click only after a second without clicks, because the user
 * may be clicking something else when the dialog appears. If the question changes, mount new buttons, so that the wait
 * starts again.
 */
export function AnswerButton({ onClick, ...rest }: ButtonProps) {
    const isMeant = useRef(false)
    // Start the wait only after the first paint, because a plugin can delay the paint by filling the page with
    // elements.
    const hasBeenDrawn = useHasPainted("answer")
    useLayoutEffect(() => {
        if (!hasBeenDrawn) return
        let lastClick = performance.now()
        const judge = ({ timeStamp }: MouseEvent) => {
            isMeant.current = timeStamp - lastClick >= SECOND_THOUGHT
            lastClick = timeStamp
        }
        window.addEventListener("click", judge, { capture: true })
        return () => window.removeEventListener("click", judge, { capture: true })
    }, [hasBeenDrawn])
    return <Button {...rest} onClick={(event) => isMeant.current && onClick?.(event)} />
}

function createContainer(): HTMLElement {
    const container = document.createElement("div")
    container.popover = "manual"
    container.setAttribute(CLOSED_TO_PLUGINS, "")
    container.className = "size-0 overflow-visible border-0 p-0 text-foreground"
    return container
}

/** Shows the dialog's container above the page until the dialog's closing animation has ended. */
function AboveThePage({ container }: { container: HTMLElement }) {
    useLayoutEffect(() => {
        // Disable plugins' styles before showing the dialog, otherwise its elements would animate from these styles to
        // their own.
        const restoreStyles = suspendPluginStyles()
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

/** Exits full screen, because a full-screen element can cover the dialog and receive its clicks. */
function leaveFullscreen(): void {
    if (document.fullscreenElement) void document.exitFullscreen()
}
