import { getServerBaseUrl } from "@/core/api/server-address"

/**
 * Adds the playlist's token to a URL from the playlist if both belong to the server. The server requires the token in
 * these URLs, but doesn't add it itself.
 */
export function withStreamToken(address: string, streamUrl: string): string {
    const url = new URL(address)
    const stream = new URL(streamUrl)
    const token = stream.searchParams.get("token")
    const { origin } = new URL(getServerBaseUrl())
    if (!token || url.origin !== origin || stream.origin !== origin || url.searchParams.has("token")) return address
    url.search += `${url.search && "&"}token=${encodeURIComponent(token)}`
    return url.href
}
