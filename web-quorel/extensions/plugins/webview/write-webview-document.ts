import type { PluginWebview } from "./plugin-webview"

/** Returns the plugin's HTML with a script that connects it to the client and, through the client, to the plugin. */
export function writeWebviewDocument({ content, token, webviewId }: PluginWebview): string {
    const script = `<script>
const WEBVIEW_TOKEN = ${asLiteral(token)}
const PARENT_ORIGIN = ${asLiteral(window.location.origin)}
window.webview = (() => {
    const post = (type, members) =>
        window.parent.postMessage({ ...members, type, token: WEBVIEW_TOKEN, webviewId: ${asLiteral(webviewId)} }, PARENT_ORIGIN)
    return {
        send: (event, payload) => post("plugin-webview-trigger", { event, payload }),
        on(eventName, callback) {
            const onMessage = ({ origin, data }) => {
                if ((origin !== PARENT_ORIGIN && origin !== "null") || data?.token !== WEBVIEW_TOKEN) return
                if (data.type === "plugin-webview-sync" && data.key === eventName) callback(data.value)
                if (data.type === "plugin-webview-container-width" && eventName === "containerWidth") callback(data.width)
            }
            window.addEventListener("message", onMessage)
            return () => window.removeEventListener("message", onMessage)
        },
        requestContainerWidth: () => post("plugin-webview-request-container-width"),
        _onResizeObserved: () =>
            post("plugin-webview-resize", { width: document.body.scrollWidth, height: document.body.scrollHeight }),
    }
})()
window.addEventListener("DOMContentLoaded", () => {
    // Observers don't fire in an iframe that is scrolled out of view, so report the size once without them.
    window.webview._onResizeObserved()
    if (window.ResizeObserver) new ResizeObserver(window.webview._onResizeObserved).observe(document.body)
})
</script>`
    const opening = ["<head>", "<body>"].find((tag) => content.includes(tag))
    if (!opening) return script + content
    const start = content.indexOf(opening) + opening.length
    return content.slice(0, start) + script + content.slice(start)
}

/** Returns a string literal for a script in HTML, where "</script>" would end the script. */
function asLiteral(text: string): string {
    return JSON.stringify(text).replaceAll("<", "\\u003c")
}
