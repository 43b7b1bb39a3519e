/*
 * Checks the three ways of copying: through the desktop application, the browser's clipboard and
 * the copy command. The tests replace globals and browser methods to choose a way, and expect a
 * rejected promise when nothing was copied.
 */
import { afterEach, expect, test, vi } from "vitest"
import { copyToClipboard } from "./clipboard"

afterEach(() => {
    vi.unstubAllGlobals()
    vi.restoreAllMocks()
})

test("copies through the desktop application if the page runs in it, and rejects if copying fails", async () => {
    // Reports failure for an empty text by resolving to false, which `copyToClipboard` must turn
    // into an error.
    const writeText = vi.fn(async (text: string) => text !== "")
    vi.stubGlobal("desktopBridge", { clipboard: { writeText } })
    await copyToClipboard("magnet:?xt=1")
    expect(writeText).toHaveBeenCalledWith("magnet:?xt=1")
    await expect(copyToClipboard("")).rejects.toThrow()
})

test("rejects if the browser doesn't allow copying", async () => {
    vi.stubGlobal("isSecureContext", true)
    vi.spyOn(navigator.clipboard, "writeText").mockRejectedValue(new DOMException("Not allowed", "NotAllowedError"))
    await expect(copyToClipboard("text")).rejects.toThrow("Not allowed")
})

test("uses the browser's copy command on a page served over plain HTTP", async () => {
    vi.stubGlobal("isSecureContext", false)
    const clipboardData = new DataTransfer()
    // The copy listener fills this event's `clipboardData`, which stays readable afterwards.
    document.execCommand = () => document.dispatchEvent(new ClipboardEvent("copy", { clipboardData }))
    await copyToClipboard("one\n  two")
    expect(clipboardData.getData("text/plain")).toBe("one\n  two")

    // Without a copy event, the listener doesn't run and nothing is written.
    document.execCommand = () => false
    await expect(copyToClipboard("text")).rejects.toThrow()
})
