import { stat } from "node:fs/promises"
import { extname, join, resolve, sep } from "node:path"
import { pathToFileURL } from "node:url"
import { app, net, protocol } from "electron"
import { createScopedLogger } from "./log"
import { isDevelopment } from "./run-mode"

const log = createScopedLogger("Protocol")

/** Registers the "app" URL scheme. Must run before the application is ready. */
export function setupCustomProtocol() {
    protocol.registerSchemesAsPrivileged([
        {
            scheme: "app",
            privileges: {
                standard: true,
                secure: true,
                allowServiceWorkers: true,
                supportFetchAPI: true,
                corsEnabled: true,
                stream: true,
                codeCache: true,
            },
        },
    ])
}

export function setupAppProtocol() {
    if (!isDevelopment()) protocol.handle("app", ({ url }) => serveClientFile(new URL(url).pathname))
}

/**
 * Returns a file of the web client. Returns index.html instead if there is no such file and the path looks like a
 * route.
 */
export async function serveClientFile(path: string): Promise<Response> {
    const folder = join(app.getAppPath(), "web-quorel")
    const file = resolve(folder, `.${path}`)
    if (file.startsWith(folder + sep) && (await isFile(file))) return serveIsolated(file)
    if (["", ".html"].includes(extname(path))) return serveIsolated(join(folder, "index.html"))
    log.warn("Asset not found", path)
    return new Response("Not Found", { status: 404 })
}

const isFile = (path: string) =>
    stat(path).then(
        (stats) => stats.isFile(),
        () => false,
    )

/**
 * Returns a file with the headers that `SharedArrayBuffer` requires on pages and scripts. `frame-ancestors` prevents
 * other sites from embedding the client and tricking users into clicking its buttons.
 */
async function serveIsolated(file: string) {
    const { body, status, statusText, headers: fileHeaders } = await net.fetch(pathToFileURL(file).href)
    const headers = new Headers(fileHeaders)
    headers.set("Cross-Origin-Opener-Policy", "same-origin")
    headers.set("Cross-Origin-Embedder-Policy", "credentialless")
    headers.set("Content-Security-Policy", "frame-ancestors 'none'")
    return new Response(body, { status, statusText, headers })
}
