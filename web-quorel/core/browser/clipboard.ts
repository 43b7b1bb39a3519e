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
 * Copies text on pages served over plain HTTP, where `navigator.clipboard` is undefined. Copying from a hidden field
 * wouldn't work while a dialog is open, because the dialog takes back the focus.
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
