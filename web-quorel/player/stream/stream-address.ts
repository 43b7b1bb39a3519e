import { getServerBaseUrl } from "@/core/api/server-address"

/** The server doesn't know under which address the client reaches it. */
export function resolveStreamAddress(address: string): string {
    return address.replace("{{SERVER_URL}}", () => getServerBaseUrl())
}
