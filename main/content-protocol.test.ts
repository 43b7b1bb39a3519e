import { mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from "node:fs"
import { tmpdir } from "node:os"
import { join } from "node:path"
import { fileURLToPath } from "node:url"
import { protocol } from "electron"
import { afterAll, beforeAll, expect, test, vi } from "vitest"
import { serveClientFile, setupAppProtocol } from "./content-protocol"

const application = mkdtempSync(join(tmpdir(), "quorel-content-"))
vi.mock("electron", () => ({
    app: { getAppPath: () => application },
    protocol: { handle: vi.fn() },
    net: { fetch: async (url: string) => new Response(readFileSync(fileURLToPath(url), "utf8")) },
}))

beforeAll(() => {
    for (const [folder, file, content] of [
        ["web-quorel", "index.html", "the page"],
        ["web-quorel/assets", "main.js", "a script"],
        ["web-quorel-old", "main.js", "a secret"],
        ["", "secret", "a secret"],
        ["", "main.cjs", "a secret"],
    ] as const) {
        mkdirSync(join(application, folder), { recursive: true })
        writeFileSync(join(application, folder, file), content)
    }
})
afterAll(() => rmSync(application, { recursive: true }))

test.each([
    ["", 200, "the page"],
    ["/", 200, "the page"],
    ["/entry", 200, "the page"],
    ["/assets", 200, "the page"],
    ["/gone.html", 200, "the page"],
    ["/assets/main.js", 200, "a script"],
    ["/assets/gone.js", 404, "Not Found"],
    ["/../secret", 200, "the page"],
    ["/../main.cjs", 404, "Not Found"],
    ["/../web-quorel-old/main.js", 404, "Not Found"],
    ["/%2e%2e/main.cjs", 404, "Not Found"],
    ["/..%2fmain.cjs", 404, "Not Found"],
    ["/..\\main.cjs", 404, "Not Found"],
    [`/${application}/main.cjs`, 404, "Not Found"],
])("the path %j returns %i %j", async (path, status, content) => {
    const response = await serveClientFile(path)
    expect(response.status).toBe(status)
    expect(await response.text()).toBe(content)
    if (status !== 200) return
    expect(response.headers.get("Cross-Origin-Opener-Policy")).toBe("same-origin")
    expect(response.headers.get("Cross-Origin-Embedder-Policy")).toBe("credentialless")
    expect(response.headers.get("Content-Security-Policy")).toBe("frame-ancestors 'none'")
})

test("handles the client's URLs, including their search parameters", async () => {
    setupAppProtocol()
    const [scheme, handle] = vi.mocked(protocol.handle).mock.lastCall ?? []
    expect(scheme).toBe("app")
    const response = await handle?.(new Request("app://-/assets/main.js?v=1"))
    expect(await response?.text()).toBe("a script")
})
