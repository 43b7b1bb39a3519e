import type { ServerState } from "./server-state"
import { sha256, sign } from "./signatures"

const DAY = 86_400

/**
 * Returns a URL for players. If the server has a password, the URL contains a signed token, because players can't send
 * the token header. `server` can be a placeholder, which the client replaces with the server's URL.
 */
export function signedAddress(
    { options: { password } }: ServerState,
    path: string,
    query: Record<string, string>,
    server = "{{SERVER_URL}}",
) {
    const parameters = new URLSearchParams(query)
    if (password) {
        const now = Math.floor(Date.now() / 1000)
        const payload = Buffer.from(JSON.stringify({ endpoint: path, iat: now, exp: now + DAY })).toString("base64url")
        parameters.set("token", `${payload}.${sign(payload, sha256(password).toString("hex"))}`)
    }
    return `${server}${path}?${parameters}`
}
