import { isDevelopment } from "./run-mode"

/** Where the windows find the web client. */
export const clientAddress = () => (isDevelopment() ? "http://127.0.0.1:43210" : "app://-")

export function isClientAddress(address: string) {
    if (!URL.canParse(address)) return false
    const [asked, client] = [new URL(address), new URL(clientAddress())]
    // The origin of an `app:` address is "null" for every host.
    return asked.protocol === client.protocol && asked.host === client.host
}

type Destination = "client" | "own window" | "system" | "nowhere"

const NEVER_OPENED = ["about:", "app:", "blob:", "data:", "file:", "javascript:"]

/** Where an address belongs that the client's page wants to open. */
export function getDestination(address: string): Destination {
    if (isClientAddress(address)) return "client"
    // The page draws in both itself: picture-in-picture, and files that it made.
    if (address === "about:blank" || (address.startsWith("blob:") && isClientAddress(address.slice("blob:".length)))) {
        return "own window"
    }
    if (!URL.canParse(address) || NEVER_OPENED.includes(new URL(address).protocol)) return "nowhere"
    return "system"
}
