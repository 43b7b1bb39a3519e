import type { ServerQuery } from "@/core/api/server-query"
import type { EntryType } from "@/core/records/list-entry"
import { RequestContent } from "@/ui/feedback/request-content"
import { MediaEntryPageLoadingDisplay } from "@/ui/layout/media-entry-page-loading-display"
import { useOpenedMediaId, useWayHome } from "./use-opened-entry"

interface AwaitedEntryProps {
    type: EntryType
    request: ServerQuery<unknown>
    home?: string
}

/** In place of an entry's page while there is no entry. Only the server's word that there is none leads home. */
export function AwaitedEntry({ type, request, home }: AwaitedEntryProps) {
    const mediaId = useOpenedMediaId(type)
    useWayHome(type, !mediaId || request.data === null, home)
    if (!mediaId) return null
    return (
        <RequestContent
            request={request}
            title={`This ${type} could not be loaded`}
            placeholder={<MediaEntryPageLoadingDisplay />}
        >
            {() => null}
        </RequestContent>
    )
}
