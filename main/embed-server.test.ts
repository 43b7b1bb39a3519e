import { EventEmitter } from "node:events"
import { shell, type WebContents } from "electron"
import { beforeAll, expect, test, vi } from "vitest"
import { isAllowedLocalEmbedURL, startLocalServer } from "./embed-server"
import { allowWebviewOrigin, guardWebviews, isAllowedWebviewSource } from "./webview-guard"

vi.mock("electron", () => ({ shell: { openExternal: vi.fn(async () => {}) } }))

let address: string
beforeAll(async () => {
    vi.stubEnv("QUOREL_TRAILER_HOST", "")
    expect(isAllowedLocalEmbedURL("http://127.0.0.1:80/player/abc")).toBe(false)
    vi.spyOn(console, "log").mockReturnValue()
    address = `http://127.0.0.1:${await startLocalServer()}`
})

const loop = "?autoplay=1&controls=0&mute=1&disablekb=1&loop=1"

test.each([
    ["/player/a-b_C/x?y=1", "/embed/a-b_C?autoplay=1&enablejsapi=1&autoplay=1&playsinline=1&modestbranding=1&rel=0e"],
    ["/player/compact_abc", `/embed/abc${loop}&vq=medium&playlist=abc&cc_lang_pref=ja&enablejsapi=true`],
    ["/player/banner_abc", `/embed/abc${loop}&playlist=abc&cc_lang_pref=ja&enablejsapi=true`],
])("%s embeds the video", async (path, embedPath) => {
    const response = await fetch(address + path)
    expect(response.headers.get("Content-Type")).toBe("text/html")
    expect(await response.text()).toContain(`<iframe src="https://www.youtube-nocookie.com${embedPath}"`)
})

test.each(["/player/", "/player/%22", "/", "/x/player/abc"])("%s is not found", async (path) => {
    const response = await fetch(address + path)
    expect(response.status).toBe(404)
    expect(await response.text()).toBe("Not found")
})

test("webviews can only show the trailer pages and the allowed origins", () => {
    expect(isAllowedWebviewSource(`${address}/player/abc`)).toBe(true)
    for (const source of [
        `${address}/other`,
        `${address.replace("127.0.0.1", "localhost")}/player/abc`,
        "http://127.0.0.1:1/player/abc",
        "http://torrents.example:8080/",
        "data:text/html,",
        "",
    ]) {
        expect(isAllowedWebviewSource(source), source).toBe(false)
    }

    expect(["file:///etc/passwd", "data:text/html,", "no address"].filter(allowWebviewOrigin)).toEqual([])
    expect(isAllowedWebviewSource("data:text/html,")).toBe(false)

    expect(allowWebviewOrigin("http://torrents.example:8080/login")).toBe(true)
    expect(allowWebviewOrigin("http://torrents.example:8080/login")).toBe(true)
    expect(isAllowedWebviewSource("http://torrents.example:8080/")).toBe(true)
    expect(isAllowedWebviewSource("http://torrents.example:8081/")).toBe(false)
})

test("a page can embed only allowed URLs, without access to the main process", () => {
    const page = new EventEmitter()
    guardWebviews(page as WebContents)
    allowWebviewOrigin("http://torrents.example:8080/")
    const attach = (src: string) => {
        const [event, preferences] = [{ preventDefault: vi.fn() }, { preload: "bridge.cjs", sandbox: false }]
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
