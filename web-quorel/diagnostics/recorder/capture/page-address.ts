import { blankSecrets } from "@/core/browser/blank-secrets"

/** Where the page is, without telling from which host it came. */
export function getRecordedPageUrl(): string {
    return blankSecrets(location.href.replace(location.host, "{client}"))
}

/** A request's address without its host. Absent for the client's own files, and for what is no address. */
export function getRecordedRequestUrl(url: string): string | undefined {
    if (url.startsWith("/") && !url.startsWith("//") && !url.includes("/api/")) return undefined
    const resolved = URL.parse(url, location.href)
    if (!resolved) return undefined
    const { protocol, host, pathname, search, hash } = resolved
    const isOwn = protocol === location.protocol && host === location.host
    return blankSecrets(`${protocol}//${isOwn ? "{client}" : "{server}"}${pathname}${search}${hash}`)
}
