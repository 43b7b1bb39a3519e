import { useEffect } from "react"
import { isSecretFieldFocused } from "@/core/browser/closed-elements"

/**
 * Hides all iframes while the user types a secret. Otherwise, an iframe could repeatedly take the focus and receive the
 * key presses.
 */
export function useHideIframesDuringSecretInput(): void {
    useEffect(() => {
        const restorers = new Map<HTMLIFrameElement, () => void>()
        let field: HTMLElement | undefined
        const updateFrames = () => {
            const frame = document.activeElement as HTMLIFrameElement
            const restore = restorers.get(frame)
            if (restore) {
                const reloadDocument = unloadDocument(frame)
                restorers.set(frame, () => {
                    restore()
                    reloadDocument()
                })
                field?.focus({ preventScroll: true })
            }
            if (isSecretFieldFocused()) {
                field = document.activeElement as HTMLElement
                for (const frame of document.querySelectorAll("iframe"))
                    if (!restorers.has(frame)) restorers.set(frame, hide(frame))
                // Also hide iframes that are added later. The observer also notices when the field is removed, which
                // fires no event.
                observer.observe(document, { subtree: true, childList: true })
            } else {
                observer.disconnect()
                for (const restore of restorers.values()) restore()
                restorers.clear()
            }
        }
        // During `focusout`, it isn't known yet whether an iframe gets the focus.
        const updateFramesLater = () => void setTimeout(updateFrames)
        const observer = new MutationObserver(updateFrames)
        document.addEventListener("focusin", updateFrames)
        document.addEventListener("focusout", updateFramesLater)
        // While the window is in the background, no other event shows that an iframe has taken the focus.
        window.addEventListener("blur", updateFrames)
        return () => {
            document.removeEventListener("focusin", updateFrames)
            document.removeEventListener("focusout", updateFramesLater)
            window.removeEventListener("blur", updateFrames)
            observer.disconnect()
            for (const restore of restorers.values()) restore()
        }
    }, [])
}

/** Uses an inline style, because the iframe's own inline styles could override a style sheet. */
function hide({ style }: HTMLIFrameElement): () => void {
    const before = [style.getPropertyValue("display"), style.getPropertyPriority("display")] as const
    style.setProperty("display", "none", "important")
    return () => style.setProperty("display", ...before)
}

/**
 * Unloads the document of an iframe, because `window.focus()` takes the focus even if the iframe is hidden. The
 * returned function loads the document again.
 */
function unloadDocument(frame: HTMLIFrameElement): () => void {
    const source = frame.getAttribute("srcdoc")
    frame.srcdoc = ""
    frame.replaceWith(frame)
    return () => {
        if (source === null) frame.removeAttribute("srcdoc")
        else frame.srcdoc = source
    }
}
