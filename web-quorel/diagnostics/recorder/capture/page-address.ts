import { redactSecrets } from "@/core/browser/redact-secrets"

/** Returns the URL of the page without its host. */
export function getRecordedPageUrl(): string {
    return redactSecrets(location.href.replace(location.host, "{client}"))
}

/**
 * Returns the URL of a request without its host. Undefined for paths of the client's own files and for invalid URLs.
 */
export function getRecordedRequestUrl(url: string): string | undefined {
    if (url.startsWith("/") && !url.startsWith("//") && !url.includes("/api/")) return undefined
    const resolved = URL.parse(url, location.href)
    if (!resolved) return undefined
    const { protocol, host, pathname, search, hash } = resolved
    const isOwn = protocol === location.protocol && host === location.host
    return redactSecrets(`${protocol}//${isOwn ? "{client}" : "{server}"}${pathname}${search}${hash}`)
}
