import type { IncomingMessage } from "node:http"
import { RequestFailure } from "./request-failure"
import { isSameSecret, sha256, sign } from "./signatures"

const MAX_FAILURES = 10
const LOCK_TIME = 60_000

/** Endpoint that lists subtitle files for external players. It requires a signed URL, and ignores the token header. */
const SIGNED_ONLY = "/api/v1/mediastream/local-subtitles"

/**
 * If a password is set, refuses requests that have neither the token, which is the password's hash, nor a signed URL.
 */
export class PasswordGate {
    private readonly token: string | undefined
    /**
     * Number of failures by wrong token. Many different tokens indicate guessing, which locks out everyone for a while.
     * A single repeated token is probably outdated, so only that token is refused.
     */
    private readonly failures = new Map<string, number>()

    constructor(password: string | undefined) {
        this.token = password && sha256(password).toString("hex")
    }

    checkRequest({ method, headers }: IncomingMessage, { pathname, searchParams }: URL) {
        const token = headers["x-tovarin-token"]
        if (typeof token === "string" && pathname !== SIGNED_ONLY)
            this.check(token, (right) => isSameSecret(token, right))
        else {
            const signedToken = ((method === "GET" || method === "HEAD") && searchParams.get("token")) || ""
            this.check(signedToken, (right) => isSignedFor(pathname, signedToken, right))
        }
    }

    checkSocket({ searchParams }: URL) {
        const token = searchParams.get("token") ?? ""
        this.check(token, (right) => isSameSecret(token, right))
    }

    private check(given: string, isRight: (token: string) => boolean) {
        if (!this.token) return
        if (!given) throw new RequestFailure(401, "unauthenticated")
        const failures = this.failures.get(given) ?? 0
        if (this.failures.size >= MAX_FAILURES || failures >= MAX_FAILURES) {
            throw new RequestFailure(429, "too many authentication attempts")
        }
        if (isRight(this.token)) return
        if (this.failures.size === 0) setTimeout(() => this.failures.clear(), LOCK_TIME).unref()
        this.failures.set(given, failures + 1)
        throw new RequestFailure(401, "unauthenticated")
    }
}

/** True if the signed token hasn't expired and was issued for this path or a parent path. */
function isSignedFor(path: string, signedToken: string, key: string) {
    const [payload = "", signature = ""] = signedToken.split(".")
    if (!isSameSecret(signature, sign(payload, key))) return false
    const { endpoint, exp } = JSON.parse(Buffer.from(payload, "base64url").toString("latin1"))
    return Date.now() < exp * 1000 && `${path}/`.startsWith(`${endpoint}/`)
}
