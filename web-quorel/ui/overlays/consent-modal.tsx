import { useLayoutEffect, useRef, useState } from "react"
import { CLOSED_TO_PLUGINS } from "@/core/browser/closed-elements"
import { Button, type ButtonProps } from "@/ui/feedback/button"
import { cn } from "@/ui/foundation/class-names"
import { useHasBeenDrawn } from "@/ui/foundation/use-has-been-drawn"
import { suspendOutsideStyles } from "@/ui/overlays/closed-to-plugins"
import { Modal, type ModalProps } from "@/ui/overlays/modal"

/** Asks for what plugins may do. It lies above all that they draw, and they can't change what it says. */
export function ConsentModal({ overlayClass, children, ...modal }: Omit<ModalProps, "portalContainer">) {
    const [container] = useState(createContainer)
    return (
        <Modal
            {...modal}
            portalContainer={container}
            // The window's buttons now lie below it, and can still be pressed. What it holds begins under them.
            overlayClass={cn("pointer-events-none! data-[state=open]:*:pointer-events-auto", overlayClass)}
        >
            <AboveThePage container={container} />
            {children}
        </Modal>
    )
}

/** In milliseconds. */
const SECOND_THOUGHT = 1000

/**
 * Answers the question. Who is clicking while it appears means something else: a click counts only after a second
 * without any. Each question brings buttons of its own, so that the second begins anew.
 */
export function AnswerButton({ onClick, ...rest }: ButtonProps) {
    const isMeant = useRef(false)
    // A plugin can fill the page so that this takes seconds.
    const hasBeenDrawn = useHasBeenDrawn("answer")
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
