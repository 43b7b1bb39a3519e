import { get, type IncomingMessage } from "node:http"
import { text } from "node:stream/consumers"
import { expect, test, vi } from "vitest"
import { fromPageAddress, protocol, serveSchemes, toPageAddress } from "./scheme"

protocol.handle("app", ({ url }) => {
    if (url.endsWith("/broken")) throw new Error("No such thing")
    return new Response(`content of ${url}`, { status: 203, headers: { "X-Kind": "page" } })
})

test.each([
    ["app://-", "http://app.localhost", "app://-"],
    ["app://-/entry?id=1#top", "http://app.localhost/entry?id=1#top", "app://-/entry?id=1#top"],
    ["https://example.org/", "https://example.org/", "https://example.org/"],
    ["http://other.localhost/", "http://other.localhost/", "http://other.localhost/"],
])("converts %s to %s for Chromium, and back", (address, inEngine, back) => {
    expect(toPageAddress(address)).toBe(inEngine)
    expect(fromPageAddress(inEngine)).toBe(back)
})

test("serves a scheme's pages to Chromium and to browsers on this machine, but refuses requests for other hosts", async () => {
    const port = await serveSchemes(0)
    const ask = async (host: string, path: string) => {
        const response = await new Promise<IncomingMessage>((resolve, reject) => {
            get({ port, host: "127.0.0.1", path, headers: { host } }, resolve).on("error", reject)
        })
        return [response.statusCode, response.headers["x-kind"], await text(response)]
    }
    expect(await ask("app.localhost", "/a?b")).toEqual([203, "page", "content of app://-/a?b"])
    expect(await ask(`127.0.0.1:${port}`, "/a")).toEqual([203, "page", "content of app://-/a"])
    expect(await ask("example.org", "/a")).toEqual([502, undefined, ""])

    const report = vi.spyOn(console, "error").mockReturnValue()
    await expect(ask("app.localhost", "/broken")).rejects.toThrow("socket hang up")
    expect(report).toHaveBeenCalledOnce()
})

test("rejects with the port's number if the port is in use", async () => {
    const port = await serveSchemes(0)
    await expect(serveSchemes(port)).rejects.toThrow(`Port ${port} is taken`)
})
