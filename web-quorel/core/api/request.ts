import { parseJson } from "../browser/parse-json"
import { appStore } from "../state/app-store"
import { serverAuthTokenAtom } from "../state/server-auth-token"
import { ensureClientIdentity, getClientId, getClientIdProof, setClientIdentity } from "./client-identity"
import { isUnfilled } from "./endpoint-path"
import type { HttpMethod } from "./endpoints"
import { notePasswordRefusal, redirectToPasswordPage } from "./password-page"
import { FailedRequest, getReplyError, isAuthFailure } from "./request-errors"
import { getServerBaseUrl } from "./server-address"

export interface ServerRequest {
    /** Path with its placeholders filled in. May include a query string. */
    endpoint: string
    method: HttpMethod
    /** Ignored for GET requests. `FormData` is sent unchanged, everything else as JSON. */
    data?: unknown
    params?: Record<string, string | number>
    /**
     * Whether authentication failures open the password page. True by default. Pass false if such a failure can have
     * another cause, such as an invalid AniList token.
     */
    asksForPassword?: boolean
}

/**
 * Sends a request and returns the response's `data`, or undefined if there is none. Throws if the request fails, if the
 * response contains an `error`, or if the response doesn't have the server's format: other programs, such as proxies,
 * may also respond with the status 200.
 */
export async function tovFetch<Reply>(request: ServerRequest): Promise<Reply | undefined> {
    if (isUnfilled(request.endpoint)) throw new FailedRequest(describe(request))
    const { asksForPassword = true } = request
    const password = appStore.get(serverAuthTokenAtom)
    const sender = ensureClientIdentity()
    const { reply, body } = await exchange(request, password)
    if (!reply.ok && asksForPassword && isAuthFailure(reply.status, body)) {
        if (password) notePasswordRefusal(reply.status)
        redirectToPasswordPage()
    }
    if (reply.ok && !isEnvelope(body)) throw new FailedRequest(describe(request), { status: reply.status })
    if (!reply.ok || getReplyError(body) !== undefined) {
        throw new FailedRequest(describe(request), { status: reply.status, body })
    }
    // Ignore the response's identity if the client has received another one since it sent the request. The server may
    // return a different ID for each of the first requests, and the socket may already use the current one.
    if (sender === ensureClientIdentity()) {
        setClientIdentity(reply.headers.get("x-tovarin-client-id"), reply.headers.get("x-tovarin-client-id-proof"))
    }
    return (body as { data?: Reply }).data
}

async function exchange(request: ServerRequest, password?: string): Promise<{ reply: Response; body: unknown }> {
    try {
        const reply = await fetch(buildUrl(request), {
            method: request.method,
            headers: buildHeaders(request, password),
            body: buildBody(request),
            credentials: "include",
            // Otherwise the browser's cache delays a request while an earlier one to the same URL is pending.
            cache: "no-store",
        })
        return { reply, body: parseBody(await readText(reply)) }
    } catch (cause) {
        throw new FailedRequest(describe(request), { cause })
    }
}

function describe({ method, endpoint }: ServerRequest): string {
    return `${method} ${endpoint}`
}

function buildUrl({ endpoint, params = {} }: ServerRequest): string {
    const url = new URL(getServerBaseUrl() + endpoint)
    for (const [name, value] of Object.entries(params)) url.searchParams.append(name, String(value))
    return url.href
}

function buildHeaders({ data }: ServerRequest, password?: string): Headers {
    const headers = new Headers()
    if (password) headers.set("X-Tovarin-Token", password)
    headers.set("X-Tovarin-Client-Id", getClientId())
    const proof = getClientIdProof()
    if (proof) headers.set("X-Tovarin-Client-Id-Proof", proof)
    headers.set("X-Tovarin-Client-Platform", "quorel")
    // The browser sets this header for form data itself, because it contains the boundary between the parts.
    if (data !== undefined && !(data instanceof FormData)) headers.set("Content-Type", "application/json")
    return headers
}

function buildBody({ method, data }: ServerRequest): BodyInit | undefined {
    // `fetch` rejects GET requests with a body.
    if (method === "GET") return undefined
    return data instanceof FormData ? data : JSON.stringify(data)
}

/**
 * Decodes the body in chunks while it arrives. `text()` would decode all of it at once, which blocks the page for a
 * second if the library is large.
 */
async function readText({ body }: Response): Promise<string> {
    if (!body) return ""
    // Not every browser supports iterating over the body directly.
    const reader = body.getReader()
    const decoder = new TextDecoder()
    let text = ""
    for (let piece = await reader.read(); !piece.done; piece = await reader.read()) {
        text += decoder.decode(piece.value, { stream: true })
    }
    return text + decoder.decode()
}

/**
 * The server may send unset dates as the first day of the year 1. The colon ensures that only complete values match,
 * not parts of longer strings.
 */
const UNSET_DATE = ':"0001-01-01T00:00:00Z"'

function parseBody(text: string): unknown {
    const body = parseJson(text.replaceAll(UNSET_DATE, ":null"))
    return body === undefined ? text : body
}

/** Whether the response can come from the server, which only sends JSON objects or nothing. */
function isEnvelope(body: unknown): boolean {
    return body === "" || (typeof body === "object" && body !== null && !Array.isArray(body))
}
