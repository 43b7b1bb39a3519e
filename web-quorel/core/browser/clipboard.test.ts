import { afterEach, expect, test, vi } from "vitest"
import { copyToClipboard } from "./clipboard"

afterEach(() => {
    vi.unstubAllGlobals()
    vi.restoreAllMocks()
})

test("the desktop application's clipboard comes first, and its refusal is an error", async () => {
    const writeText = vi.fn(async (text: string) => text !== "")
    vi.stubGlobal("desktopBridge", { clipboard: { writeText } })
    await copyToClipboard("magnet:?xt=1")
    expect(writeText).toHaveBeenCalledWith("magnet:?xt=1")
    await expect(copyToClipboard("")).rejects.toThrow()
})

test("a browser that refuses to copy is an error", async () => {
    vi.stubGlobal("isSecureContext", true)
    vi.spyOn(navigator.clipboard, "writeText").mockRejectedValue(new DOMException("Not allowed", "NotAllowedError"))
    await expect(copyToClipboard("text")).rejects.toThrow("Not allowed")
})

test("a page over plain HTTP copies through the browser's copy command", async () => {
    vi.stubGlobal("isSecureContext", false)
    const clipboardData = new DataTransfer()
    document.execCommand = () => document.dispatchEvent(new ClipboardEvent("copy", { clipboardData }))
    await copyToClipboard("one\n  two")
    expect(clipboardData.getData("text/plain")).toBe("one\n  two")

    document.execCommand = () => false
    await expect(copyToClipboard("text")).rejects.toThrow()
})
