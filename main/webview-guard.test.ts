import { EventEmitter } from "node:events"
import { shell, type WebContents } from "electron"
import { expect, test, vi } from "vitest"
import { allowWebviewOrigin, guardWebviews } from "./webview-guard"

vi.mock("electron", () => ({ shell: { openExternal: vi.fn(async () => {}) } }))

test("a page can embed only allowed URLs, without access to the main process", () => {
    const page = new EventEmitter()
    guardWebviews(page as WebContents)
    allowWebviewOrigin("http://torrents.example:8080/")
    const attach = (src: string) => {
        const event = { preventDefault: vi.fn() }
        const preferences = { preload: "bridge.cjs", sandbox: false }
        page.emit("will-attach-webview", event, preferences, { src })
        return { isBlocked: event.preventDefault.mock.calls.length > 0, preferences }
    }
    expect(attach("http://unknown.example/").isBlocked).toBe(true)
    const { isBlocked, preferences } = attach("http://torrents.example:8080/")
    expect(isBlocked).toBe(false)
    expect(preferences).toMatchObject({ preload: undefined, sandbox: true, contextIsolation: true })
})

test("links from an embedded site to other websites open in the user's browser", () => {
    const page = new EventEmitter()
    guardWebviews(page as WebContents)
    const guest = { getURL: () => "http://torrents.example:8080/list", setWindowOpenHandler: vi.fn() }
    page.emit("did-attach-webview", {}, guest)
    const open = guest.setWindowOpenHandler.mock.lastCall?.[0]
    expect(open({ url: "http://torrents.example:8080/details" })).toEqual({ action: "allow" })
    expect(open({ url: "https://tracker.example/" })).toEqual({ action: "deny" })
    expect(vi.mocked(shell.openExternal).mock.calls).toEqual([["https://tracker.example/"]])
})
