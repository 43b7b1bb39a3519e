import { getServerBaseUrl } from "@/core/api/server-address"

/**
 * Adds the playlist's token to a URL that the playlist contains. The server requires the token there, but doesn't add
 * it.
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
