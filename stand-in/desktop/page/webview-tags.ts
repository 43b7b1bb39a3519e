import type { Ask } from "./ipc-renderer"

/** Shows an embedded web view as a frame inside its tag, once the main process agrees to its source. */
export function embedWebviews(ask: Ask) {
    const attach = async (tag: HTMLElement) => {
        const source = tag.getAttribute("src") ?? ""
        if (tag.dataset.source === source) return
        tag.dataset.source = source
        const allowsPopups = tag.hasAttribute("allowpopups")
        const attributes = { src: source, ...(allowsPopups ? { allowpopups: "" } : {}) }
        const features = (await ask("attach-webview", "", [attributes])) as string[] | undefined
        if (!features) return
        const frame = createFrame(source, allowsPopups, features)
        frame.addEventListener("load", () => tag.dispatchEvent(new Event("did-finish-load")))
        tag.replaceChildren(frame)
    }
    // Below the page's own styles, as the real tag's are.
    const style = document.createElement("style")
    style.textContent = "@layer webview { webview { display: flex } }"
    document.addEventListener("DOMContentLoaded", () => document.head.prepend(style))
    new MutationObserver(() => {
        for (const tag of document.querySelectorAll<HTMLElement>("webview[src]")) void attach(tag)
    }).observe(document, { childList: true, subtree: true, attributeFilter: ["src"] })
}

function createFrame(source: string, allowsPopups: boolean, features: string[]) {
    const frame = document.createElement("iframe")
    // An isolated page may embed others only without their cookies.
    frame.setAttribute("credentialless", "")
    // Without leave to navigate the page around it, as a web view has none.
    frame.setAttribute("sandbox", `allow-scripts allow-same-origin allow-forms${allowsPopups ? " allow-popups" : ""}`)
    frame.allow = ["autoplay", "fullscreen", "encrypted-media", "picture-in-picture", ...features].join("; ")
    frame.style.cssText = "border: 0; width: 100%; height: 100%"
    frame.src = source
    return frame
}
