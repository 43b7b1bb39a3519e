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
    /** The path with its placeholders filled; it may hold a query. */
    endpoint: string
    method: HttpMethod
    /** Form data is sent as it is, everything else as JSON. */
    data?: unknown
    params?: Record<string, string | number>
    /** False where an authentication failure is about another account than the server's password. */
    asksForPassword?: boolean
}

/**
 * Resolves to the reply's `data`, and to nothing when the server has none. It fails unless the server itself has
 * answered, and without an `error`: another program's page also comes with the status 200.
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
    // Each of the first requests may be given a name of its own. The socket's, under which events come, has to stay.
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
            // The browser's cache would hold a request back while an older one to its address is under way.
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
    // For form data the browser writes the type, with the boundary between the parts.
    if (data !== undefined && !(data instanceof FormData)) headers.set("Content-Type", "application/json")
    return headers
}

function buildBody({ method, data }: ServerRequest): BodyInit | undefined {
    // `fetch` refuses a GET with a body.
    if (method === "GET") return undefined
    return data instanceof FormData ? data : JSON.stringify(data)
}

/** Piece by piece as it arrives: `text()` decodes all of it at once, and a large library's files hold the page up for a second. */
async function readText({ body }: Response): Promise<string> {
    if (!body) return ""
    // Not every browser can iterate over the body itself.
    const reader = body.getReader()
    const decoder = new TextDecoder()
    let text = ""
    for (let piece = await reader.read(); !piece.done; piece = await reader.read()) {
        text += decoder.decode(piece.value, { stream: true })
    }
    return text + decoder.decode()
}

/** A date that was never set may arrive as the first day of all. With the colon, it is always a member's whole value. */
const UNSET_DATE = ':"0001-01-01T00:00:00Z"'

function parseBody(text: string): unknown {
    const body = parseJson(text.replaceAll(UNSET_DATE, ":null"))
    return body === undefined ? text : body
}

/** The server's replies are JSON objects, or empty. */
function isEnvelope(body: unknown): boolean {
    return body === "" || (typeof body === "object" && body !== null && !Array.isArray(body))
}
