import { getServerBaseUrl } from "@/core/api/server-address"

/** Inserts the server's base URL, because the server doesn't know which URL the client uses to reach it. */
export function resolveStreamAddress(address: string): string {
    return address.replace("{{SERVER_URL}}", () => getServerBaseUrl())
}
