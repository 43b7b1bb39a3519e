export async function copyToClipboard(text: string): Promise<void> {
    if (!(await write(text))) throw new Error("The text could not be copied")
}

async function write(text: string): Promise<boolean> {
    if (window.desktopBridge) return window.desktopBridge.clipboard.writeText(text)
    if (!window.isSecureContext) return writeThroughCopyCommand(text)
    await navigator.clipboard.writeText(text)
    return true
}

/**
 * Copies text on pages served over plain HTTP, where `navigator.clipboard` is undefined. Sets the text in the "copy"
 * event instead of copying it from a hidden field, because an open dialog would take the focus from that field.
 */
function writeThroughCopyCommand(text: string): boolean {
    let written = false
    function fillClipboard(event: ClipboardEvent): void {
        event.preventDefault()
        event.stopImmediatePropagation()
        event.clipboardData?.setData("text/plain", text)
        written = true
    }
    document.addEventListener("copy", fillClipboard, { capture: true })
    document.execCommand("copy")
    document.removeEventListener("copy", fillClipboard, { capture: true })
    return written
}
