import { useEffect } from "react"
import { isSecretTyped } from "@/core/browser/closed-elements"

/** A frame could take the focus again and again, and with it each key of what is typed. */
export function useFramesHiddenFromSecrets(): void {
    useEffect(() => {
        const restorers = new Map<HTMLIFrameElement, () => void>()
        let field: HTMLElement | undefined
        const follow = () => {
            const frame = document.activeElement as HTMLIFrameElement
            const restore = restorers.get(frame)
            if (restore) {
                const refill = empty(frame)
                restorers.set(frame, () => {
                    restore()
                    refill()
                })
                field?.focus({ preventScroll: true })
            }
            if (isSecretTyped()) {
                field = document.activeElement as HTMLElement
                for (const frame of document.querySelectorAll("iframe"))
                    if (!restorers.has(frame)) restorers.set(frame, hide(frame))
                // Those that come meanwhile, too. And a field that goes with its page says nothing.
                observer.observe(document, { subtree: true, childList: true })
            } else {
                observer.disconnect()
                for (const restore of restorers.values()) restore()
                restorers.clear()
            }
        }
        // Only then it shows whether a frame has taken the focus.
        const followLater = () => void setTimeout(follow)
        const observer = new MutationObserver(follow)
        document.addEventListener("focusin", follow)
        document.addEventListener("focusout", followLater)
        // In the background, nothing else tells of it.
        window.addEventListener("blur", follow)
        return () => {
            document.removeEventListener("focusin", follow)
            document.removeEventListener("focusout", followLater)
            window.removeEventListener("blur", follow)
            observer.disconnect()
            for (const restore of restorers.values()) restore()
        }
    }, [])
}

/** A frame's own styles would win over a style sheet. */
function hide({ style }: HTMLIFrameElement): () => void {
    const before = [style.getPropertyValue("display"), style.getPropertyPriority("display")] as const
    style.setProperty("display", "none", "important")
    return () => style.setProperty("display", ...before)
}

/** By "window.focus()", a document takes the focus out of sight, too. It ends at once, and starts anew afterwards. */
function empty(frame: HTMLIFrameElement): () => void {
    const source = frame.getAttribute("srcdoc")
    frame.srcdoc = ""
    frame.replaceWith(frame)
    return () => {
        if (source === null) frame.removeAttribute("srcdoc")
        else frame.srcdoc = source
    }
}
