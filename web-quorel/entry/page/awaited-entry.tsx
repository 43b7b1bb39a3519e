import type { ReactNode } from "react"
import type { ServerQuery } from "@/core/api/server-query"
import { useWayHome } from "@/core/navigation/use-way-home"
import type { EntryType } from "@/core/records/list-entry"
import { RequestContent } from "@/ui/feedback/request-content"
import { MediaEntryPageLoadingDisplay } from "@/ui/layout/media-entry-page-loading-display"

interface AwaitedEntryProps {
    type: EntryType
    /** As the page's address has it. */
    mediaId: number | string | null | undefined
    request: ServerQuery<unknown>
    home?: string
    placeholder?: ReactNode
}

/** In place of a page about an entry while there is none. Only the server's word that there is none leads home. */
export function AwaitedEntry({
    type,
    mediaId,
    request,
    home,
    placeholder = <MediaEntryPageLoadingDisplay />,
}: AwaitedEntryProps) {
    useWayHome(!mediaId || request.data === null, home)
    if (!mediaId) return null
    return (
        <RequestContent isPage request={request} title={`This ${type} could not be loaded`} placeholder={placeholder}>
            {() => null}
        </RequestContent>
    )
}
