import { beforeAll, expect, test, vi } from "vitest"
import { isAllowedLocalEmbedURL, startLocalServer } from "./embed-server"
import { allowWebviewOrigin, isAllowedWebviewSource } from "./webview-guard"

vi.mock("electron", () => ({}))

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
