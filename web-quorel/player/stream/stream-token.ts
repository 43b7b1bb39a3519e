import { getServerBaseUrl } from "@/core/api/server-address"

/** The server asks for the token at each address that a playlist names, and only the playlist's own carries it. */
export function withStreamToken(address: string, streamUrl: string): string {
    const url = new URL(address)
    const stream = new URL(streamUrl)
    const token = stream.searchParams.get("token")
    const { origin } = new URL(getServerBaseUrl())
    if (!token || url.origin !== origin || stream.origin !== origin || url.searchParams.has("token")) return address
    url.search += `${url.search && "&"}token=${encodeURIComponent(token)}`
    return url.href
}
