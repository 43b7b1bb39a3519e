import type { ReactNode } from "react"
import type { ServerQuery } from "@/core/api/server-query"
import { useRedirectHome } from "@/core/navigation/use-redirect-home"
import type { EntryType } from "@/core/records/list-entry"
import { RequestContent } from "@/ui/feedback/request-content"
import { MediaEntryPageLoadingDisplay } from "@/ui/layout/media-entry-page-loading-display"

interface EntryPageFallbackProps {
    type: EntryType
    /** The ID in the page's URL. */
    mediaId: number | string | null | undefined
    request: ServerQuery<unknown>
    home?: string
    placeholder?: ReactNode
}

/**
 * Shown in place of a page's content until its anime or manga has loaded. Redirects if the URL has no ID or the server
 * reports that there is no entry, but not after an error.
 */
export function EntryPageFallback({
    type,
    mediaId,
    request,
    home,
    placeholder = <MediaEntryPageLoadingDisplay />,
}: EntryPageFallbackProps) {
    useRedirectHome(!mediaId || request.data === null, home)
    if (!mediaId) return null
    return (
        <RequestContent isPage request={request} title={`This ${type} could not be loaded`} placeholder={placeholder}>
            {() => null}
        </RequestContent>
    )
}
