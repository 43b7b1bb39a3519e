import type { Ask } from "./ipc-renderer"

/** Shows each `<webview>` as an iframe inside the tag, once the main process has allowed its source. */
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
    // Use a cascade layer, so that the page's own styles override this one, as with a real `<webview>`.
    const style = document.createElement("style")
    style.textContent = "@layer webview { webview { display: flex } }"
    document.addEventListener("DOMContentLoaded", () => document.head.prepend(style))
    new MutationObserver(() => {
        for (const tag of document.querySelectorAll<HTMLElement>("webview[src]")) void attach(tag)
    }).observe(document, { childList: true, subtree: true, attributeFilter: ["src"] })
}

function createFrame(source: string, allowsPopups: boolean, features: string[]) {
    const frame = document.createElement("iframe")
    // Allows a cross-origin isolated page to embed other sites, but without their cookies.
    frame.setAttribute("credentialless", "")
    // Don't allow the frame to navigate the page around it, because a real web view can't either.
    frame.setAttribute("sandbox", `allow-scripts allow-same-origin allow-forms${allowsPopups ? " allow-popups" : ""}`)
    frame.allow = ["autoplay", "fullscreen", "encrypted-media", "picture-in-picture", ...features].join("; ")
    frame.style.cssText = "border: 0; width: 100%; height: 100%"
    frame.src = source
    return frame
}
