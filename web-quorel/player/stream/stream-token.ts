import { getServerBaseUrl } from "@/core/api/server-address"

/**
 * Copies the token from the stream's URL to the URL of a file of the same stream, such as a segment, because the server
 * requires the token there as well. URLs of other servers don't change.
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
