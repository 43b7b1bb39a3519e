import type { IncomingMessage, ServerResponse } from "node:http"
import { RequestFailure } from "./request-failure"

/** The desktop application's page, the same on the desktop stand-in, and the client in a browser on this machine. */
const CLIENT_ORIGIN =
    /^(app:\/\/-|http:\/\/app\.((guest-\w+)\.)?localhost|http:\/\/(127\.0\.0\.1|((guest-\w+)\.)?localhost):\d+)$/

/** The name of a second application that uses this server. The first one's pages have none, nor do players. */
export const readGuestName = ({ headers: { origin = "" } }: IncomingMessage): string =>
    /[/.](guest-\w+)\.localhost/.exec(origin)?.[1] ?? ""

/** Other pages get nothing, not even a reply that they couldn't read. Programs other than browsers send no origin. */
export function refuseForeignPages({ headers: { origin } }: IncomingMessage) {
    if (origin && !CLIENT_ORIGIN.test(origin)) throw new RequestFailure(403, `The client is not at ${origin}`)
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
