import { getServerBaseUrl } from "@/core/api/server-address"

/**
 * Replaces the placeholder for the server's base URL, because the server doesn't know which URL the client uses to
 * reach it.
 */
export function resolveStreamAddress(address: string): string {
    return address.replace("{{SERVER_URL}}", () => getServerBaseUrl())
}
