import { once } from "node:events"
import { createServer, type IncomingMessage, type ServerResponse } from "node:http"
import type { AddressInfo } from "node:net"
import { Readable } from "node:stream"
import { pipeline } from "node:stream/promises"
import type { ReadableStream } from "node:stream/web"
import { guestName, pageDomain } from "./guest-name"

type SchemeHandler = (request: Request) => Response | Promise<Response>

const handlers = new Map<string, SchemeHandler>()
/**
 * URL of the application for browsers on this machine, printed in the terminal. Undefined unless DESKTOP_PAGE_PORT sets
 * the port.
 */
let browserAddress: string | undefined

export const protocol = {
    /**
     * Does nothing, because schemes are served over HTTP from a secure origin, which has the requested privileges
     * anyway.
     */
    registerSchemesAsPrivileged() {},
    handle(scheme: string, handler: SchemeHandler) {
        handlers.set(scheme, handler)
        if (browserAddress) console.log(`\nA browser on this machine shows the application at ${browserAddress}\n`)
    },
}

/**
 * Chromium doesn't know the application's schemes, so it loads `app://-/x` as `http://app.localhost/x`. Its host rules
 * map that host to a local server, which calls the scheme's handler.
 */
export const toPageAddress = (url: string) =>
    url.replace(/^([\w-]+):\/\/[^/?#]*/, (start, scheme) =>
        handlers.has(scheme) ? `http://${scheme}.${pageDomain}` : start,
    )

export const fromPageAddress = (url: string) =>
    url.replace(/^(blob:)?http:\/\/([\w-]+)\.(?:guest-\w+\.)?localhost(?=[/?#]|$)/, (start, blob = "", scheme) =>
        handlers.has(scheme) ? `${blob}${scheme}://-` : start,
    )

/** Serves the pages of all schemes over HTTP, and returns the port. If `port` is 0, the system chooses one. */
export async function serveSchemes(port: number): Promise<number> {
    const server = createServer((request, response) => {
        answer(request, response).catch((error) => {
            console.error(`Failed to serve ${request.url}`, error)
            response.destroy()
        })
    })
    server.listen(port, "127.0.0.1").unref()
    await once(server, "listening").catch((error: NodeJS.ErrnoException) => {
        if (error.code !== "EADDRINUSE") throw error
        throw new Error(`Port ${port} is taken. End the program that uses it, or choose another in DESKTOP_PAGE_PORT.`)
    })
    if (port !== 0) browserAddress = `http://${guestName ? pageDomain : "127.0.0.1"}:${port}`
    return (server.address() as AddressInfo).port
}

async function answer(request: IncomingMessage, response: ServerResponse) {
    const scheme = findScheme(request.headers.host ?? "")
    const handler = scheme && handlers.get(scheme)
    if (!handler) {
        response.writeHead(502).end()
        return
    }
    const { status, statusText, headers, body } = await handler(
        new Request(`${scheme}://-${request.url}`, {
            method: request.method,
            headers: request.headers as Record<string, string>,
        }),
    )
    response.writeHead(status, statusText, Object.fromEntries(headers))
    if (!body || request.method === "HEAD") response.end()
    else await pipeline(Readable.fromWeb(body as ReadableStream), response).catch(ignoreAbort)
}

/**
 * Returns the scheme to use for a request's host name. Undefined for host names of websites, which could otherwise
 * point their domain at this server and read its pages.
 */
function findScheme(host: string) {
    if (/^(127\.0\.0\.1|(guest-\w+\.)?localhost):\d+$/.test(host)) return handlers.keys().next().value
    return /^([\w-]+)\.(?:guest-\w+\.)?localhost$/.exec(host)?.[1]
}

function ignoreAbort(error: NodeJS.ErrnoException) {
    if (error.code !== "ERR_STREAM_PREMATURE_CLOSE") throw error
}
