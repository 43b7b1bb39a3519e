import { useEffect, useMemo, useState } from "react"
import { getServerBaseUrl } from "@/core/api/server-address"
import { useServerPassword } from "@/core/api/signed-urls"

const LOCAL_PAGE = "/api/v1/manga/local-page"
const PROXY = "/api/v1/image-proxy"

/** Query parameters that authenticate requests for page images. Empty strings if the server has no password. */
interface PageTokens {
    proxy: string
    localPage: string
}

export type GetChapterPageUrl = (
    url: string,
    isDownloaded?: boolean | null,
    headers?: { [name: string]: string } | null,
) => string

export interface ChapterPageUrls {
    isReady: boolean
    getChapterPageUrl: GetChapterPageUrl
}

/**
 * Provides a function that builds the URLs of page images. The URLs are signed once per chapter, because an image
 * reloads if its URL changes.
 */
export function useChapterPageUrl(chapterId = ""): ChapterPageUrls {
    const { getHMACTokenQueryParam } = useServerPassword()
    const [signed, setSigned] = useState<{ chapterId: string; tokens: PageTokens }>()
    const tokens = signed?.chapterId === chapterId ? signed.tokens : undefined

    useEffect(() => {
        let isOver = false
        void Promise.all([getHMACTokenQueryParam(PROXY, "&"), getHMACTokenQueryParam(LOCAL_PAGE, "?")]).then(
            ([proxy, localPage]) => {
                if (!isOver) setSigned({ chapterId, tokens: { proxy, localPage } })
            },
        )
        return () => {
            isOver = true
        }
    }, [getHMACTokenQueryParam, chapterId])

    return useMemo(
        () => ({
            isReady: tokens !== undefined,
            getChapterPageUrl: buildPageUrl(tokens ?? { proxy: "", localPage: "" }),
        }),
        [tokens],
    )
}

export function buildPageUrl(tokens: PageTokens): GetChapterPageUrl {
    return (url, isDownloaded, headers) => {
        const base = getServerBaseUrl()
        if (url.startsWith("{{manga-local-assets}}")) {
            return `${base}${LOCAL_PAGE}/${encodeURIComponent(url)}${tokens.localPage}`
        }
        // Escape "#" and "?", because they would end the path.
        if (isDownloaded) return `${base}/manga-downloads/${url.replaceAll("#", "%23").replaceAll("?", "%3F")}`
        if (!headers || Object.keys(headers).length === 0) return url
        return `${base}${PROXY}?${new URLSearchParams({ url, headers: JSON.stringify(headers) })}${tokens.proxy}`
    }
}
