import { EventEmitter } from "node:events"
import { shell, type WebContents } from "electron"
import { beforeEach, expect, test, vi } from "vitest"
import { guardNavigation } from "./navigation-guard"

vi.mock("electron", () => ({ shell: { openExternal: vi.fn(async () => {}) } }))

const page = Object.assign(new EventEmitter(), { setWindowOpenHandler: vi.fn(), loadURL: vi.fn(async () => {}) })
guardNavigation(page as unknown as WebContents)
const openPopup = page.setWindowOpenHandler.mock.lastCall?.[0]
beforeEach(() => void vi.clearAllMocks())

test("pop-ups open in the client's window, in the system or in a window without the preload script", () => {
    expect(openPopup({ url: "app://-/entry?id=1" })).toEqual({ action: "deny" })
    expect(page.loadURL.mock.calls).toEqual([["app://-/entry?id=1"]])
    expect(openPopup({ url: "https://example.org/" })).toEqual({ action: "deny" })
    expect(vi.mocked(shell.openExternal).mock.calls).toEqual([["https://example.org/"]])
    expect(openPopup({ url: "blob:app://-/6f1c" })).toEqual({
        action: "allow",
        overrideBrowserWindowOptions: { webPreferences: { preload: undefined } },
    })
})

test("a link to a website opens in the system, and the client stays in its window", () => {
    const follow = (url: string) => {
        const preventDefault = vi.fn()
        page.emit("will-navigate", { url, preventDefault })
        return preventDefault.mock.calls.length === 0
    }
    expect(follow("app://-/settings")).toBe(true)
    expect(follow("https://example.org/")).toBe(false)
    expect(vi.mocked(shell.openExternal).mock.calls).toEqual([["https://example.org/"]])
})
