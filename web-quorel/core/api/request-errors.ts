import { createLogger } from "../browser/logger"
import { parseJson } from "../browser/parse-json"

const logger = createLogger("Request")

interface Failure {
    status?: number
    body?: unknown
    cause?: unknown
}

/** A request with a failing reply, or with none: then there is neither a status nor a body. */
export class FailedRequest extends Error {
    override name = "FailedRequest"
    readonly status: number | undefined
    readonly body: unknown

    constructor(
        /** Its method and path. */
        readonly request: string,
        { status, body, cause }: Failure = {},
    ) {
        super(getReplyError(body) || `${request} failed`, { cause })
        this.status = status
        this.body = body
    }
}

/** What a change was about is gone, say. The message is for the user. */
export class ImpossibleChange extends Error {
    override name = "ImpossibleChange"
}

/** The `error` text that the server's replies carry in place of `data`. */
export function getReplyError(body: unknown): string | undefined {
    if (typeof body !== "object" || body === null || !("error" in body)) return undefined
    return typeof body.error === "string" ? body.error : undefined
}

/** The server wants its password, or has had too many wrong ones. */
export function isAuthFailure(status: number | undefined, body: unknown): boolean {
    const reason = (typeof body === "string" ? body : (getReplyError(body) ?? "")).trim().toLowerCase()
    if (status === 401) return reason === "" || reason.includes("unauthenticated") || reason.includes("unauthorized")
    return status === 429 && reason.includes("too many authentication attempts")
}

/** What to tell the user of a failing reply; the empty text stands for nothing. */
export function describeRequestError(body: unknown): string {
    if (typeof body === "string" && !isMarkup(body)) return `Server Error: ${body}`

    const error = getReplyError(body)
    if (!error) return "Unknown error"
    if (error.includes("Too many requests")) return "AniList: Too many requests, please wait a moment and try again."

    const anilistError = describeAnilistError(error)
    if (anilistError) return anilistError
    if (error.includes("no cached data") || error.includes("cache lookup failed")) return ""
    return `Error: ${error}`
}

/** What AniList tells the server of a failure is JSON. */
export function describeAnilistError(error: string): string | undefined {
    const anilistError = parseJson(error)
    if (anilistError == null) return undefined
    logger.error("AniList error", anilistError)
    const message = getFirstGraphqlMessage(anilistError)
    return message ? `AniList error: ${message}` : "AniList error"
}

/** The page of a proxy, say. */
function isMarkup(text: string): boolean {
    return text.trimStart().startsWith("<")
}

function getFirstGraphqlMessage(anilistError: unknown): string | undefined {
    return (anilistError as { graphqlErrors?: { message?: string }[] | null }).graphqlErrors?.[0]?.message
}
