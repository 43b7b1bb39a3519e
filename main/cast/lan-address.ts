import { networkInterfaces } from "node:os"

const DEFAULT_SERVER_PORT = 43211

export function getLanAddress(): string {
    const addresses = Object.values(networkInterfaces()).flatMap((entries) => entries ?? [])
    return addresses.find(({ family, internal }) => family === "IPv4" && !internal)?.address ?? "127.0.0.1"
}

/**
 * Replaces "127.0.0.1" and "localhost" with this machine's LAN address, and "{{SERVER_URL}}" with the server's URL at
 * that address, so that other devices can open the URL.
 */
export function rewriteUrlForLan(url: string, serverPort = DEFAULT_SERVER_PORT): string {
    const address = getLanAddress()
    return url
        .replaceAll("127.0.0.1", address)
        .replaceAll("localhost", address)
        .replaceAll("{{SERVER_URL}}", `http://${address}:${serverPort}`)
}
