import type { IncomingMessage, ServerResponse } from "node:http"
import { RequestFailure } from "./request-failure"

/**
 * Origins of the client's page in the desktop app, in the stand-in for the desktop app, and in a browser on this
 * machine.
 */
const CLIENT_ORIGIN =
    /^(app:\/\/-|http:\/\/app\.((guest-\w+)\.)?localhost|http:\/\/(127\.0\.0\.1|((guest-\w+)\.)?localhost):\d+)$/

/**
 * Returns the name of the guest application whose page sent the request. Returns an empty string for other requests.
 */
export const readGuestName = ({ headers: { origin = "" } }: IncomingMessage): string =>
    /[/.](guest-\w+)\.localhost/.exec(origin)?.[1] ?? ""

/**
 * Rejects requests from other websites. CORS alone would let some of them change data. Requests without an origin, such
 * as those of players, are accepted.
 */
export function refuseForeignPages({ headers: { origin } }: IncomingMessage) {
    if (origin && !CLIENT_ORIGIN.test(origin)) throw new RequestFailure(403, `Requests from ${origin} are not allowed`)
}

export function shareWithClient({ headers: { origin } }: IncomingMessage, response: ServerResponse) {
    response.setHeader("Vary", "Origin")
    if (!origin) return
    response.setHeader("Access-Control-Allow-Origin", origin)
    response.setHeader("Access-Control-Allow-Credentials", "true")
    response.setHeader("Access-Control-Allow-Methods", "GET, POST, PATCH, DELETE")
    response.setHeader(
        "Access-Control-Allow-Headers",
        "Content-Type, X-Tovarin-Token, X-Tovarin-Client-Id, X-Tovarin-Client-Id-Proof, X-Tovarin-Client-Platform",
    )
    response.setHeader("Access-Control-Expose-Headers", "X-Tovarin-Client-Id, X-Tovarin-Client-Id-Proof")
    response.setHeader("Access-Control-Max-Age", "7200")
}
