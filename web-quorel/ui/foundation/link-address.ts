/** Beside the client's own pages. Any other address may start a program. */
const DESTINATIONS = ["http:", "https:", "mailto:", "magnet:"]

/** Whether a link that comes from outside may lead there. */
export function isLinkAddress(address: string): boolean {
    const protocol = URL.parse(address, window.location.href)?.protocol ?? ""
    return [...DESTINATIONS, window.location.protocol].includes(protocol)
}
