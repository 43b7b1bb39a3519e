import { createLogger } from "../browser/logger"
import { parseJson } from "../browser/parse-json"

const logger = createLogger("Request")

interface Failure {
    status?: number
    body?: unknown
    cause?: unknown
}

/** A request that failed. If there was no response, `status` and `body` are undefined. */
export class FailedRequest extends Error {
    override name = "FailedRequest"
    readonly status: number | undefined
    readonly body: unknown

    constructor(
        /** Method and path of the request. */
        readonly request: string,
        { status, body, cause }: Failure = {},
    ) {
        super(getReplyError(body) || `${request} failed`, { cause })
        this.status = status
        this.body = body
    }
}

/** A change that can't be made, for example because its record no longer exists. The message is shown to the user. */
export class ImpossibleChange extends Error {
    override name = "ImpossibleChange"
}

/** Returns the error message that a response contains if the operation has failed. */
export function getReplyError(body: unknown): string | undefined {
    if (typeof body !== "object" || body === null || !("error" in body)) return undefined
    return typeof body.error === "string" ? body.error : undefined
}

/** True if the server rejected the request as unauthenticated, or because of too many login attempts. */
export function isAuthFailure(status: number | undefined, body: unknown): boolean {
    const reason = (typeof body === "string" ? body : (getReplyError(body) ?? "")).trim().toLowerCase()
    if (status === 401) return reason === "" || reason.includes("unauthenticated") || reason.includes("unauthorized")
    return status === 429 && reason.includes("too many authentication attempts")
}

/** Returns the message that the user sees for a failed response. Empty if no message should be shown. */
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

/** Returns a message if the error comes from AniList. The server forwards such errors as JSON. */
export function describeAnilistError(error: string): string | undefined {
    const anilistError = parseJson(error)
    if (anilistError == null) return undefined
    logger.error("AniList error", anilistError)
    const message = getFirstGraphqlMessage(anilistError)
    return message ? `AniList error: ${message}` : "AniList error"
}

/** Whether the response is HTML, such as the error page of a proxy. */
function isMarkup(text: string): boolean {
    return text.trimStart().startsWith("<")
}

function getFirstGraphqlMessage(anilistError: unknown): string | undefined {
    return (anilistError as { graphqlErrors?: { message?: string }[] | null }).graphqlErrors?.[0]?.message
}
