/**
 * Protocols that links may use in addition to the client's own. URLs with other protocols may run scripts or start any
 * program.
 */
const DESTINATIONS = ["http:", "https:", "mailto:", "magnet:"]

/** Whether a plugin's link may point to this URL. */
export function isAllowedLinkUrl(address: string): boolean {
    const protocol = URL.parse(address, window.location.href)?.protocol ?? ""
    return [...DESTINATIONS, window.location.protocol].includes(protocol)
}
