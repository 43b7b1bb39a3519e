import { isDevelopment } from "./run-mode"

/** Returns the URL from which the windows load the client. */
export const clientAddress = () => (isDevelopment() ? "http://127.0.0.1:43210" : "app://-")

export function isClientAddress(address: string) {
    if (!URL.canParse(address)) return false
    const [asked, client] = [new URL(address), new URL(clientAddress())]
    // Compare protocol and host instead of the origin, which is "null" for every `app:` URL.
    return asked.protocol === client.protocol && asked.host === client.host
}

type Destination = "client" | "own window" | "system" | "nowhere"

const NEVER_OPENED = ["about:", "app:", "blob:", "data:", "file:", "javascript:"]

/** Returns where to open a link or pop-up of a page. */
export function getDestination(address: string): Destination {
    if (isClientAddress(address)) return "client"
    // No other program can open these URLs, because the page that opens the window also provides its content.
    if (address === "about:blank" || (address.startsWith("blob:") && isClientAddress(address.slice("blob:".length)))) {
        return "own window"
    }
    if (!URL.canParse(address) || NEVER_OPENED.includes(new URL(address).protocol)) return "nowhere"
    return "system"
}
