import { useEffect } from "react"
import { isSecretTyped } from "@/core/browser/closed-elements"

/** A frame could take the focus again and again, and with it each key of what is typed. Out of sight it can't. */
export function useFramesHiddenFromSecrets(): void {
    useEffect(() => {
        const restorers = new Map<HTMLIFrameElement, () => void>()
        const follow = () => {
            if (isSecretTyped()) {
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
        const observer = new MutationObserver(follow)
        document.addEventListener("focusin", follow)
        document.addEventListener("focusout", follow)
        return () => {
            document.removeEventListener("focusin", follow)
            document.removeEventListener("focusout", follow)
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
